/*
 * Takes the SQL commands out of docs/services.md and runs them on the database of a running
 * backend, so a command that no longer fits the tables fails here. One player is found, renamed,
 * given another picture and deleted, and after each command the test looks at what the game or the
 * database shows.
 */
using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;
using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>Runs the commands in the handbook for hosts while players are online.</summary>
public sealed partial class HandbookTest
{
    [Fact]
    public async Task The_SQL_commands_in_the_handbook_find_rename_and_delete_players()
    {
        var services = new TestBackend();
        await services.InitializeAsync();
        var ana = await TestPlayer.Enter(services.Address, "Rude");
        var statements = Statements().Matches(File.ReadAllText(Path.Combine(AuthoredFiles.Repository, "docs", "services.md"))).Select(match => match.Groups[1].Value).ToList();
        Assert.Equal($"{ana.Id}", Run("last_seen >"));

        Run("SET screen_name");
        await ana.Game.EnterSocial();
        Assert.DoesNotContain("Rude", ana.Game.Social.Profiles.Me!.ScreenName, StringComparison.Ordinal);
        Assert.DoesNotContain("Player#", ana.Game.Social.Profiles.Me!.ScreenName, StringComparison.Ordinal);

        await ana.Ask("Team/Create", ("TeamName", "Their name"), ("Emblem", "lion"));
        Run("UPDATE teams");
        Assert.StartsWith("Team ", (await ana.Ask("Team/Refresh")).RawResponse.SafeGetDict("NewTeam")!.SafeGetString("TeamName"), StringComparison.Ordinal);

        Run("ProfilePicture");
        await ana.Game.EnterSocial();
        Assert.Equal("owl", ana.Game.Social.Profiles.Me!.AvatarUrl);

        Run("players_to_delete");
        // The backend acts on the deletion some time after the command, so this polls for about
        // ten seconds at most.
        for (int i = 0; i < 100 && Run("last_seen >") == $"{ana.Id}" && Read("SELECT 1 FROM accounts WHERE deleted_on > 0") != "1"; i++)
        {
            await Task.Delay(100);
        }

        Assert.Equal("1", Read("SELECT is_deleted FROM profiles"));
        ana.Dispose();
        await services.DisposeAsync();

        // The fragment must match exactly one command. The handbook's example id 4711 gives way to
        // the player's own.
        string Run(string part) => Read(Assert.Single(statements, statement => statement.Contains(part, StringComparison.Ordinal)).Replace("4711", $"{ana.Id}"));

        string Read(string sql)
        {
            using var connection = new SqliteConnection($"Data Source={Path.Combine(services.DataFolder, "services.db")};Pooling=False");
            connection.Open();
            using var command = new SqliteCommand(sql, connection);
            // A command without a result row gives null, which becomes an empty text.
            return $"{command.ExecuteScalar()}";
        }
    }

    /// <summary>
    /// The dot doesn't match a line break, so a command must stand on one line.
    /// </summary>
    [GeneratedRegex("sqlite3 services.db \"(.*?)\"\n")]
    private static partial Regex Statements();
}
