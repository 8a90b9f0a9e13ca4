import { gatewaySiteAddress } from '../../../settings.ts';
import seal from './gateway-seal.svg';

/** Stands wherever the payment gateway holds the company's money or papers. */
export function GatewayBrandBadge() {
  return (
    <a href={gatewaySiteAddress} target="_blank" rel="noopener noreferrer" className="mx-auto rounded-control">
      <img src={seal} alt="Serviços financeiros do gateway" width={160} height={48} />
    </a>
  );
}
