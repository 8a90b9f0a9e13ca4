import { useEffect, useEffectEvent, useState } from 'react';

interface SuccessCountdownProps {
  seconds: number;
  onEnd: () => void;
}

export function SuccessCountdown({ seconds, onEnd }: SuccessCountdownProps) {
  const [left, setLeft] = useState(seconds);
  const end = useEffectEvent(onEnd);

  useEffect(() => {
    if (left < 1) return;
    const timer = setTimeout(() => {
      setLeft(left - 1);
      if (left === 1) end();
    }, 1000);
    return () => clearTimeout(timer);
  }, [left]);

  return <p className="text-center text-xs text-ink-muted">Fechando automaticamente em {left}s...</p>;
}
