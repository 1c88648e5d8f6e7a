using Microsoft.Data.Sqlite;
using Studio.Backend;

try
{
    await using var backend = BackendApp.Create(args);
    backend.Services.GetRequiredService<Database>();
    await backend.RunAsync();
    return 0;
}
catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine($"The services can't run: {e.Message}");
    return 1;
}
