namespace Studio.Backend;

/// <summary>Tells games which services these are, whatever address they have now: a player's game there goes on.</summary>
internal static class ServicesId
{
    public static void Map(WebApplication app) => app.MapGet("/Id", (Database database) =>
    {
        using var connection = database.Open();
        return Results.Text(connection.ReadOne(row => row.GetString(0), "SELECT id FROM services_id") ?? "");
    });
}
