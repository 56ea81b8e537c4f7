export function App() {
  return <h1>Murel</h1>
}
