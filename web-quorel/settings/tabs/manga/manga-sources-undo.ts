import { atom } from "jotai"
import type { MangaEntryProviders } from "@/manga/preferences/manga-preferences"

/** Every manga's source as it was before all were overwritten, until the page is left. */
export const mangaSourcesUndoAtom = atom<MangaEntryProviders | null>(null)
