import { expect, test } from "vitest"
import { FileTranslations } from "./file-translations"

const english = { number: 1000, language: "eng" }
const spanish = { number: 1001, language: "spa" }

test("selects a file in the target language instead of requesting a translation", () => {
    const translations = new FileTranslations()
    expect(translations.decide(1000, [english, spanish], "es")).toEqual({ type: "select", number: 1001 })
    expect(translations.decide(1001, [english, spanish], "es")).toBeUndefined()
    expect(translations.decide(1000, [english, spanish], "es")).toBeUndefined()
    const [signs, full] = [spanish, { ...spanish, number: 1002 }]
    expect(new FileTranslations().decide(1002, [signs, full], "es")).toBeUndefined()
})

test("treats one received file per request as a translation, and all others as new files", () => {
    const translations = new FileTranslations()
    expect(translations.decide(1000, [english], "es")).toEqual({ type: "request" })
    expect(translations.decide(1000, [english], "es")).toBeUndefined()
    expect(translations.receive(1000)).toBe("translation")
    expect(translations.receive(1000)).toBe("new")
    expect(translations.receive(undefined)).toBe("new")
})

test("requests a new translation after the target language has changed", () => {
    const translations = new FileTranslations()
    translations.settle(1000)
    expect(translations.decide(1000, [english], "es")).toBeUndefined()
    for (const language of ["fr", "de"]) {
        translations.reset()
        expect(translations.decide(1000, [english], language)).toEqual({ type: "request" })
    }
})

test("uses only the translation that was requested last", () => {
    const translations = new FileTranslations()
    const french = { number: 1002, language: "fre" }
    translations.decide(1000, [english, french], "es")
    translations.decide(1002, [english, french], "es")
    expect(translations.receive(1000)).toBe("late translation")
    expect(translations.receive(1002)).toBe("translation")
})
