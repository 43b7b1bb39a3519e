const LONGEST = 30

export function addToHistory(history: number[], framesPerSecond: number): number[] {
    return [...history, framesPerSecond].slice(-LONGEST)
}
