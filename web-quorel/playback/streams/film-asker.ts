import { createContext } from "react"
import type { FilmAsker } from "./stream-records"

/** Who asks for the films that are started in this part of the page. */
export const FilmAskerContext = createContext<FilmAsker>("page")
