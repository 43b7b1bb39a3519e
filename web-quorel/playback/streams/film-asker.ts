import { createContext } from "react"
import type { FilmAsker } from "./stream-records"

/** Who counts as the requester of videos that are started inside the provider. */
export const FilmAskerContext = createContext<FilmAsker>("page")
