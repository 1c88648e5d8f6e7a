/*
 * Runs the game against its services and checks which reports arrive, and under which player.
 * `Answering` stands between the two: it can refuse a request with status 503 or pass it on with
 * `send`. Most tests then read the services' analytics database through `FindWho`, waiting where
 * delivery takes time. Restarts differ on purpose: `Reopen` is a regular exit, while `Kill` is an
 * abrupt one.
 */
using System.Net;
using Microsoft.Data.Sqlite;

namespace Studio.Game.Tests;

/// <summary>Analytics and crash reports.</summary>
public sealed class ReportsTest
{
    [Fact]
    public void A_crash_report_is_resent_until_the_services_accept_it_even_after_a_restart()
    {
        using var game = new StartedGame();
        var sent = new List<string>();
        bool refuses = true;
        game.Answering = async (request, send) =>
        {
            // Only requests with events are read; others get an empty body, never match the text
            // below, and are passed on unchanged.
            string body = request.RequestUri!.Query.Contains("Action=Events", StringComparison.Ordinal) ? await request.Content!.ReadAsStringAsync() : "";
            if (!body.Contains("Broken dice", StringComparison.Ordinal))
            {
                return await send();
            }

            // Attempts are recorded even if they are refused, so the list shows each resend and
            // whether it kept its batch id.
            sent.Add((string)Json.ReadObject(body)!["BatchId"]!);
            return refuses ? new HttpResponseMessage(HttpStatusCode.ServiceUnavailable) : await send();
        };
        game.StartToScreen();
        game.Do(() => Task.Run(() => throw new InvalidOperationException("Broken dice")).WrapErrors());
        game.WaitUntil(() => sent.Count > 0);

        // The services accept reports before the game is killed, so the first attempt after the
        // restart can succeed.
        refuses = false;
        int before = sent.Count;
        game.Kill();
        game.Start();
        game.WaitUntil(() => sent.Count > before);
        // Some more time passes so that an unnecessary further resend would be noticed. Exactly
        // one attempt may follow the restart, with the same batch id as all refused ones, by which
        // a repeated report can be recognised.
        game.Run(2);
        Assert.Equal(before + 1, sent.Count);
        Assert.Single(sent.Distinct());
    }

    [Fact]
    public void Analytics_events_are_sent_when_the_player_closes_the_game()
    {
        using var game = new StartedGame();
        game.StartToScreen();
        long player = GameState.Player.Id;
        game.Do(() => ReportOutboxes.Current["Firebase"].Add("given_up", []));
        // The game closes right after the event was added, so the event can't rely on a later
        // regular sending.
        game.Reopen();
        Assert.Equal([player], FindWho(game, "given_up"));
    }

    [Fact]
    public void A_new_player_is_counted_once()
    {
        using var game = new StartedGame();
        game.StartToScreen();
        game.Close();
        // Without pooling the file is released as soon as the connection is disposed; a pooled
        // connection would keep it open.
        using var connection = new SqliteConnection($"Data Source={Path.Combine(game.ServicesFolder, "analytics.db")};Mode=ReadOnly;Pooling=False");
        connection.Open();
        using var command = new SqliteCommand("SELECT SUM(newcomers) FROM days", connection);
        Assert.Equal(1L, command.ExecuteScalar());
    }

    /// <summary>Reports could not be sent until another player used the device.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Delayed_analytics_events_keep_their_player_and_are_deleted_with_the_account(bool isDeleted)
    {
        using var game = new StartedGame();
        game.StartToScreen();
        long first = GameState.Player.Id;
        // Only analytics requests are refused. Deleting the account and signing in as a new player
        // still have to work.
        game.Answering = (request, send) => request.RequestUri!.AbsolutePath.EndsWith("Analytics", StringComparison.Ordinal)
            ? Task.FromResult(new HttpResponseMessage(HttpStatusCode.ServiceUnavailable))
            : send();
        game.Do(() => ReportOutboxes.Current["Firebase"].Add("late", []));
        if (isDeleted)
        {
            bool isGone = false;
            game.Do(async () => isGone = (await ServiceLocator.UserAccountManager.DeleteUserAccount()).Successful);
            game.WaitUntil(() => isGone, what: "The account stays");
        }

        game.Do(() =>
        {
            // Without its local identity the restarted game signs in as somebody else, so the
            // waiting event now belongs to a player who is no longer active.
            ServiceLocator.UserAccountManager.DangerFlushLocalIdentity();
            MainGame.Instance.Restart();
        });
        game.WaitUntil(() => GameState.LoadComplete && GameState.Player?.Id is { } id && id != first, what: "Nobody else plays");
        game.Answering = null;
        // This event marks the moment when reports arrive again. Without it, an absent "late"
        // event could simply mean that nothing had been sent yet.
        game.Do(() => ReportOutboxes.Current["Firebase"].Add("new", []));
        game.Reopen();
        game.Start();
        game.WaitUntil(() => FindWho(game, "new").Count > 0, what: "The services hear nothing");
        // The old player's event may arrive after the new one, so it gets more time before its
        // absence counts.
        game.Run(70);
        // The event must be stored once under the first player's id, or not at all if that account
        // was deleted.
        Assert.Equal(isDeleted ? [] : [first], FindWho(game, "late"));
    }

    [Fact]
    public void Analytics_events_that_could_not_be_sent_for_a_month_still_arrive()
    {
        var time = new Calendar();
        using var game = new StartedGame(time: time);
        game.StartToScreen();
        long player = GameState.Player.Id;
        RefuseReports();
        game.Do(() => ReportOutboxes.Current["Firebase"].Add("late", []));
        // The clock moves while the services restart, so they and the game agree that 31 days have
        // passed.
        game.RestartServices(() => time.Ahead += TimeSpan.FromDays(31));
        game.Reopen();
        // Refusing continues in the second run, so the event also has to survive a start at which
        // it can't be sent.
        RefuseReports();
        game.StartToScreen();
        game.Answering = null;
        game.WaitUntil(() => FindWho(game, "late").Count > 0, 90, "It is lost");
        Assert.Equal([player], FindWho(game, "late"));

        void RefuseReports() => game.Answering = (request, send) => request.RequestUri!.AbsolutePath.EndsWith("Analytics", StringComparison.Ordinal)
            ? Task.FromResult(new HttpResponseMessage(HttpStatusCode.ServiceUnavailable))
            : send();
    }

    /// <summary>After a native crash or when memory runs out, the game can't report anything itself.</summary>
    [Fact]
    public void An_abrupt_exit_is_reported_as_a_crash_at_the_next_start()
    {
        using var game = new StartedGame();
        game.StartToScreen();
        game.Reopen();
        game.StartToScreen();
        // A regular exit must not count as a crash. The wait gives a wrong report time to arrive
        // before its absence is checked.
        game.Run(70);
        Assert.Empty(FindWho(game, "crash"));

        game.Kill();
        game.StartToScreen();
        game.WaitUntil(() => FindWho(game, "crash").Count > 0, 90, "Nobody hears of it");
    }

    /// <summary>
    /// Returns one player id for each stored event of that name, so an event stored twice shows up
    /// twice. The list is empty as long as the database isn't ready, which lets callers poll it.
    /// </summary>
    private static List<long> FindWho(StartedGame game, string name)
    {
        string file = Path.Combine(game.ServicesFolder, "analytics.db");
        if (!File.Exists(file))
        {
            return [];
        }

        using var connection = new SqliteConnection($"Data Source={file};Mode=ReadOnly;Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();

        // The file is created a moment before its tables.
        command.CommandText = "SELECT 1 FROM sqlite_master WHERE name = 'events'";
        // Querying `events` before the table exists would throw instead of returning no rows.
        if (command.ExecuteScalar() is null)
        {
            return [];
        }

        command.CommandText = "SELECT player_id FROM events WHERE name = $name";
        command.Parameters.AddWithValue("$name", name);
        using var rows = command.ExecuteReader();
        List<long> players = [];
        while (rows.Read())
        {
            players.Add(rows.GetInt64(0));
        }

        return players;
    }
}
