/** Returns a sentence about the media that the user is watching or reading but hasn't saved for offline use. */
export function describeUnsaved(animeCount: number, mangaCount: number): string {
    const join = (anime: string, manga: string) =>
        [animeCount > 0 && anime, mangaCount > 0 && manga].filter(Boolean).join(" and ")
    const media = join(`${animeCount} anime`, `${mangaCount} manga`)
    return `You have not saved ${media} that you're currently ${join("watching", "reading")}.`
}
