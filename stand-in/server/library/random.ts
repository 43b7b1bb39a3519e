/** Generates the same numbers from a seed on every machine, so that a library always looks the same. */
export class Random {
    constructor(private state: number) {}

    /** Returns a number from 0 up to but not including 1. */
    next(): number {
        this.state = (this.state + 0x6d2b79f5) | 0
        let mixed = Math.imul(this.state ^ (this.state >>> 15), 1 | this.state)
        mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
        return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296
    }

    between(low: number, high: number): number {
        return low + this.next() * (high - low)
    }

    integer(low: number, high: number): number {
        return Math.floor(this.between(low, high + 1))
    }

    chance(share: number): boolean {
        return this.next() < share
    }

    pick<Item>(items: readonly Item[]): Item {
        return items[Math.floor(this.next() * items.length)] as Item
    }

    shuffled<Item>(items: readonly Item[]): Item[] {
        const order = [...items]
        for (let last = order.length - 1; last > 0; last--) {
            const other = this.integer(0, last)
            ;[order[last], order[other]] = [order[other] as Item, order[last] as Item]
        }
        return order
    }
}

export function seedOf(text: string): number {
    let seed = 2166136261
    for (let index = 0; index < text.length; index++) seed = Math.imul(seed ^ text.charCodeAt(index), 16777619)
    return seed
}
