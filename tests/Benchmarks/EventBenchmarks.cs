using System.Text;
using Microsoft.Data.Sqlite;
using Studio.Backend;
using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>What an event of teams costs the services while many play in it: each finished match sends points, and open games ask for the tables.</summary>
public static class EventBenchmarks
{
    private const int Players = 30_000;

    /// <summary>Enough to fill the tables.</summary>
    private const int Few = 1500;
    private const int PlayersPerTeam = 30;
    private const int FirstTeam = 1_000_000;
    private const int FirstPlayer = 2_000_000;

    public static void CrowdedEvent() => Task.Run(async () =>
    {
        using var client = new HttpClient();
        await using var crowded = await Contest.Open(client, Players);
        await using var quiet = await Contest.Open(client, Few);
        Bench.Compare($"Points in an event of {Players} players", crowded.Earn, $"in one of {Few}", quiet.Earn, 1.5, rounds: 301);
        Bench.Compare($"The tables of an event of {Players} players", crowded.Refresh, $"of {Few}", quiet.Refresh, 1.5, rounds: 301);
    }).Wait();

    /// <summary>A player with a team in the event that runs.</summary>
    private sealed class Contest(RunningBackend backend, string folder, LoadPlayer player, long eventId, string score) : IAsyncDisposable
    {
        private int _earned;

        public static async Task<Contest> Open(HttpClient client, int others)
        {
            string folder = Directory.CreateTempSubdirectory("zomper-services-").FullName;
            var backend = await BackendApp.Start(folder, settings: ["--RequestSigningKey=" + LoadPlayer.SigningKey]);
            var player = (await LoadPlayer.Enter(client, backend, 1))[0];
            await player.Post("Team/Create", player.Write(("TeamName", "Benchers"), ("Emblem", "owl"), ("JoinPolicy", 0)));
            var entrance = Json.ReadObject(Encoding.UTF8.GetString(await player.Post("Init", player.Write(("Language", "en-US"), ("ClientMeta", "{}")))))!;
            var running = (Dictionary<string, object?>)entrance.SafeGetDict("EventInit")!.SafeGetDict("Catalog")!.SafeGetList("ActiveEvents")![0]!;
            long id = running.SafeGetLong("UniqueId");
            await player.Post("Event/EventRegister", player.Write(("EventId", id)));
            await ((Database)backend.Services.GetService(typeof(Database))!).Change(connection => Fill(connection, id, others));
            return new(backend, folder, player, id, running.SafeGetDict("Configuration")!.SafeGetDict("Scoring")!.SafeGetString("PrimaryScoreName"));
        }

        public void Earn() => player.Post(
            "Event/IncrementScore",
            player.Write(("EventId", eventId), ("ScoreName", score), ("Amount", 5), ("AdToken", $"match {++_earned}"))).Wait();

        public void Refresh() => player.Post("Event/RefreshEventLeaderboard", player.Write(("EventId", eventId))).Wait();

        public async ValueTask DisposeAsync()
        {
            await backend.DisposeAsync();
            Directory.Delete(folder, recursive: true);
        }

        private static void Fill(SqliteConnection connection, long eventId, int players)
        {
            using var command = connection.CreateCommand();
            command.CommandText = $"""
                WITH RECURSIVE n(i) AS (SELECT 0 UNION ALL SELECT i + 1 FROM n WHERE i < {players - 1})
                    INSERT INTO event_players (event_id, player_id, joined_on, team_id, points)
                    SELECT {eventId}, {FirstPlayer} + i, 0, {FirstTeam} + i / {PlayersPerTeam}, (i * 7919) % 40000 FROM n;
                INSERT INTO teams (team_id, name, search_name, emblem, language, min_level, join_policy, renamed_on)
                    SELECT DISTINCT team_id, 'Team ' || team_id, 'team ' || team_id, 'owl', 'en-US', 0, 0, 0 FROM event_players WHERE team_id >= {FirstTeam};
                INSERT INTO event_teams SELECT event_id, team_id, SUM(points) FROM event_players WHERE team_id >= {FirstTeam} GROUP BY team_id;
                """;
            command.ExecuteNonQuery();
        }
    }
}
