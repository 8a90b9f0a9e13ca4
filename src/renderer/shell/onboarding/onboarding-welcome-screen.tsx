/*
 * Greets the owner and offers two ways on, starting the setup or logging out. Its parts fade in
 * one after another, purely by CSS, and the page decides what the two buttons do.
 */
import { ArrowRight, LogOut } from 'lucide-react';
import { Button } from '../ui/button.tsx';
import { Wordmark } from './wordmark.tsx';

interface OnboardingWelcomeScreenProps {
  onStart: () => void;
  onLogout: () => void;
}

export function OnboardingWelcomeScreen({ onStart, onLogout }: OnboardingWelcomeScreenProps) {
  return (
    <main className="flex min-h-dvh flex-col items-center bg-ink p-6 text-center text-white">
      <div className="flex flex-1 flex-col items-center justify-center">
        <Wordmark onDark className="text-5xl" />
        <h1 className={`mt-10 text-3xl font-semibold delay-300 ${fadeIn}`}>Bem-vindo ao Tolvarin</h1>
        <p className={`mt-3 text-lg text-line-strong delay-700 ${fadeIn}`}>
          Vamos configurar sua empresa em poucos minutos.
        </p>
        <div className={`mt-10 delay-1800 ${fadeIn}`}>
          <Button autoFocus variant="primary" size="lg" className="px-8 focus-visible:outline-white" onClick={onStart}>
            Começar configuração
            <ArrowRight />
          </Button>
        </div>
      </div>
      <div className={`delay-2200 ${fadeIn}`}>
        <Button
          variant="quiet"
          icon={<LogOut />}
          className="text-line-strong hover:bg-white/10 hover:text-white focus-visible:outline-white"
          onClick={onLogout}
        >
          Sair
        </Button>
      </div>
    </main>
  );
}

/**
 * Shared by the parts that fade in; each adds its own delay, from 300 to 2200 ms. Only the opacity
 * changes, so the buttons are there from the start. With reduced motion the delays fall away and
 * all parts appear together.
 */
const fadeIn = 'transition-opacity duration-700 motion-reduce:delay-0 starting:opacity-0';
