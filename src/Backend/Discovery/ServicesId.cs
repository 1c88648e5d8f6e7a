namespace Studio.Backend;

/// <summary>Returns the id of these services. By this id, games recognise them at a new address, and players can continue there.</summary>
internal static class ServicesId
{
    public static void Map(WebApplication app) => app.MapGet("/Id", (Database database) =>
    {
        using var connection = database.Open();
        return Results.Text(connection.ReadOne(row => row.GetString(0), "SELECT id FROM services_id") ?? "");
    });
}
