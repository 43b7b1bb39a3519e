import { patternBook } from "./pattern-book/pattern-book"
import type { SamplePlugin } from "./plugin"

export const SAMPLE_PLUGINS: SamplePlugin[] = [patternBook]
