import { atom } from "jotai"
import type { MangaEntryProviders } from "@/manga/preferences/manga-preferences"

/** The source of every manga before all were overwritten. Null if there is nothing to undo. Lost on reload. */
export const mangaSourcesUndoAtom = atom<MangaEntryProviders | null>(null)
