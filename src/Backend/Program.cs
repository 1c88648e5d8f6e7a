using Microsoft.Data.Sqlite;
using Studio.Backend;

await using var backend = BackendApp.Create(args);
try
{
    backend.Services.GetRequiredService<Database>();
}
catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine($"The services don't start, since they could keep nothing: {e.Message}");
    return 1;
}

await backend.RunAsync();
return 0;
