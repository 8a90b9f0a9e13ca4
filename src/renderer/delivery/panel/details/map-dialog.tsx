import { MapPin } from 'lucide-react';
import { mapsEmbedAddress, mapsEmbedKey } from '../../../../settings.ts';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import type { DeliveryOrder } from '../../pedido-delivery-record.ts';
import { deliveryOrderAddressLine } from '../orders/order-texts.ts';

/** Where an order goes. The map's service is asked for nothing before. */
export function MapDialog({ pedido, onClose }: { pedido: DeliveryOrder; onClose: () => void }) {
  const address = deliveryOrderAddressLine(pedido);
  return (
    <FormModal
      isOpen
      size="lg"
      headerIcon={<MapPin />}
      title="Localização da Entrega"
      subtitle={address || 'Endereço não informado'}
      customFooter={
        <Button variant="primary" onClick={onClose}>
          Fechar
        </Button>
      }
      onClose={onClose}
    >
      <iframe
        title="Mapa"
        src={`${mapsEmbedAddress}/maps/embed/v1/place?${new URLSearchParams({ key: mapsEmbedKey, q: address })}`}
        loading="lazy"
        allowFullScreen
        referrerPolicy="no-referrer-when-downgrade"
        className="h-100 w-full rounded-card bg-sunken"
      />
    </FormModal>
  );
}
