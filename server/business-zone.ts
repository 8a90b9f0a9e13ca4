// The rules that the server shares with the interface tell times and count days by the device's clock, which in a shop is Brazil's.
// A server's machine may stand in any zone. Date formats keep the zone in which they were made, so this comes before all other imports.
process.env.TZ = 'America/Sao_Paulo';
