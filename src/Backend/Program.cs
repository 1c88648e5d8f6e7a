using Studio.Backend;

await using var backend = BackendApp.Create(args);
await backend.RunAsync();
