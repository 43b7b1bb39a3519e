// Every page loads the routes; the schema library would be too heavy for the first one.

type Parameter = (value: unknown) => unknown

/** Addresses hold numbers as text. */
export const numberParameter: Parameter = (value) => {
    const number = typeof value === "string" && value.trim() ? Number(value) : value
    if (typeof number !== "number" || Number.isNaN(number)) throw new Error(`"${value}" is not a number`)
    return number
}

export const textParameter: Parameter = (value) => {
    if (typeof value !== "string") throw new Error(`"${value}" is not a text`)
    return value
}

/** One of a few words, or nothing. */
export function choiceParameter(...choices: string[]): Parameter {
    return (value) => {
        if (value !== "" && !choices.includes(String(value)))
            throw new Error(`"${value}" is none of ${choices.join(", ")}`)
        return value
    }
}

/** What a route's address may say. Parameters that are not named here pass: the page reads them itself. */
export function searchSchema(parameters: { [name: string]: Parameter }) {
    return (search: { [name: string]: unknown }) => {
        const present = Object.entries(parameters).filter(([name]) => search[name] !== undefined)
        return { ...search, ...Object.fromEntries(present.map(([name, read]) => [name, read(search[name])])) }
    }
}
