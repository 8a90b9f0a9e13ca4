import '../../../server/business-zone.ts';
import { cleanUp } from './clean-up.ts';

try {
  await import(`../${process.argv[2]}.ts`);
} finally {
  await cleanUp();
}
