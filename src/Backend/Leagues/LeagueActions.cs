/*
 * Turns league requests into deeds on the database, while the rules and tables stay in Leagues.
 * Read picks a handler by action name and returns null for names it doesn't know. Requests that
 * write go through Change, which enters the player into the current season, does the work and then
 * describes the player, all on one connection. Refresh is built as a lookup instead, with Enter as
 * a separate first step and IsBehind as the test for whether that step is needed.
 */
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Handles the requests of games about leagues. Each response contains the player's current state.</summary>
internal sealed class LeagueActions(LeagueSettings settings, Leagues leagues, PlayerActions players, DeveloperRights rights, PlayLimits limits, Newcomers newcomers) : ISocialActions
{
    /// <summary>The cups for a win with a booster.</summary>
    private const int GoodMatch = 100;

    public SocialDeed? Read(SocialCall call) => call.Action switch
    {
        "League/Register" => Change(call, connection => leagues.Register(connection, call.PlayerId, call.Now)),
        "League/Refresh" => Refresh(call),
        "League/IncrementScore" => AddPoints(call),
        "League/ClaimRewards" => Change(call, connection => leagues.Claim(connection, call.PlayerId, call.Body.Int("Season"))),
        "League/AdminAction" => Try(call),
        _ => null,
    };

    /// <summary>Open games send this request every minute. It only changes something if a season has ended.</summary>
    private SocialDeed Refresh(SocialCall call) => SocialDeed.Look(connection =>
    {
        var answer = Tell(connection, call);
        // Null for a player who isn't registered or has no open leaderboard.
        answer["Leaderboard"] = leagues.ToJson(connection, leagues.Find(connection, call.PlayerId, call.Now), call.Now);
        return answer;
    }) with
    {
        First = connection => leagues.Enter(connection, call.PlayerId, call.Now),
        IsFirstNeeded = connection => leagues.IsBehind(connection, call.PlayerId, call.Now),
    };

    private SocialDeed AddPoints(SocialCall call)
    {
        int amount = call.Body.Int("Amount");
        string receipt = call.Body.Text("AdToken");
        // Amounts from 0 to MaxScore need no special rights. With them, a negative amount is
        // possible, but the stored total stops at 0.
        if (amount < 0 || amount > settings.MaxScore || receipt.Length > Receipts.MaxLength)
        {
            rights.Require();
        }

        return Change(call, connection =>
        {
            // A repeated receipt or an unregistered player updates no row, so nothing is counted
            // below.
            if (leagues.AddPoints(connection, call.PlayerId, amount, receipt, call.Now) && amount > 0)
            {
                // The end of the previous season is the start of this one: in season 3, EndOf(2)
                // is RecurBaseTime + 2 * RecurSeconds.
                limits.Count(connection, call.PlayerId, "league", settings.EndOf(settings.SeasonAt(call.Now) - 1), amount, GoodMatch);
                newcomers.NotePlay(connection, call.PlayerId);
            }
        });
    }

    /// <summary>Changes a league for testing. Leaderboards are always filled with bots, so there is no action for that.</summary>
    private SocialDeed Try(SocialCall call)
    {
        rights.Require();
        string action = call.Body.Text("AdminActionType");
        return Change(call, connection =>
        {
            switch (action)
            {
                case "SimulateEnd":
                    // The player has no open leaderboard after this until the next Enter, which
                    // finds one in the same season.
                    leagues.EndSeasonOf(connection, call.PlayerId, call.Now);
                    break;
                case "AddLeagueTier" or "SubLeagueTier":
                    leagues.Move(connection, call.PlayerId, action == "AddLeagueTier" ? 1 : -1, call.Now);
                    break;
            }
        });
    }

    private SocialDeed Change(SocialCall call, Action<SqliteConnection> work) => SocialDeed.Change(connection =>
    {
        // Must come before the work: joining a leaderboard sets points to 0, so points added
        // earlier would be lost.
        leagues.Enter(connection, call.PlayerId, call.Now);
        work(connection);
        return Tell(connection, call);
    });

    private JsonObject Tell(SqliteConnection connection, SocialCall call) => new() { ["Player"] = players.DescribePlayer(connection, call) };
}
