import { Eye, EyeOff } from 'lucide-react';
import { useState } from 'react';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { storefrontFieldClass } from './storefront-field-class.ts';

interface StorefrontPasswordInputProps {
  id: string;
  valor: string;
  onChange: (text: string) => void;
  placeholder?: string;
  comErro?: boolean;
  descritoPor?: string;
  autoComplete?: string;
}

export function StorefrontPasswordInput({
  id,
  valor,
  onChange,
  placeholder,
  comErro = false,
  descritoPor,
  autoComplete = 'current-password',
}: StorefrontPasswordInputProps) {
  const [isShown, setShown] = useState(false);
  return (
    <div className="relative">
      <input
        id={id}
        type={isShown ? 'text' : 'password'}
        value={valor}
        onChange={(event) => onChange(event.target.value)}
        placeholder={placeholder}
        autoComplete={autoComplete}
        aria-invalid={comErro || undefined}
        aria-describedby={descritoPor}
        className={`${storefrontFieldClass(comErro)} pr-13`}
      />
      <IconButton
        label={isShown ? 'Esconder senha' : 'Mostrar senha'}
        className="absolute top-1 right-1"
        onClick={() => setShown(!isShown)}
      >
        {isShown ? <EyeOff /> : <Eye />}
      </IconButton>
    </div>
  );
}
