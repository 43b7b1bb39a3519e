/** Tells how much of what the user is watching and reading would be missing offline. */
export function describeUnsaved(animeCount: number, mangaCount: number): string {
    const join = (anime: string, manga: string) =>
        [animeCount > 0 && anime, mangaCount > 0 && manga].filter(Boolean).join(" and ")
    const media = join(`${animeCount} anime`, `${mangaCount} manga`)
    return `You have not saved ${media} that you're currently ${join("watching", "reading")}.`
}
