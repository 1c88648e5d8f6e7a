/*
 * Turns a game's event requests into deeds that are later given a database connection. Read picks
 * the handler by action name; the handler first finds the event through Require, which checks the
 * clock, and then returns a deed whose function does the database work through Events. Joining
 * comes first: adding points and claiming look up the player's entry and refuse without one.
 * Refusals are thrown as RefusedException or returned as SocialDeed.Refuse.
 */
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Handles the requests of games about events: joining, points, leaderboards and prizes.</summary>
internal sealed class EventActions(EventCalendar calendar, Events events, Teams teams, PlayLimits limits) : ISocialActions
{
    /// <summary>
    /// An action that isn't listed gives null instead of a refusal.
    /// </summary>
    public SocialDeed? Read(SocialCall call) => call.Action switch
    {
        "Event/GlobalRegister" => SocialDeed.RepeatableChange(connection =>
        {
            events.Register(connection, call.PlayerId);
            return [];
        }),
        "Event/EventRegister" => Join(call),
        "Event/IncrementScore" => AddPoints(call),
        "Event/RefreshEventLeaderboard" => Refresh(call),
        "Event/ClaimRewards" => Claim(call),
        "Event/ClaimThresholdRewards" => ClaimStep(call),
        _ => null,
    };

    private SocialDeed Join(SocialCall call)
    {
        // A closed event can still be joined while a total that includes it is open, because
        // offline games report late.
        var timed = Require(call, timed => timed.IsOpen(call.Now) || calendar.CountsForTotal(timed, call.Now));
        return SocialDeed.RepeatableChange(connection =>
        {
            // Joining comes before the state and the leaderboard are read, so both are read with
            // the player already entered.
            events.Join(connection, timed, call.PlayerId, call.Now);
            var answer = new JsonObject { ["UpdatedState"] = events.Tell(connection, call.PlayerId, call.Now) };
            if (timed.Series.HasBoards)
            {
                answer["UpdatedLeaderboard"] = ToJson(timed, events.FindBoard(connection, timed, call.PlayerId, call.Now));
            }

            return answer;
        });
    }

    /// <summary>A repeated request is recognised by its receipt.</summary>
    private SocialDeed AddPoints(SocialCall call)
    {
        var timed = Require(call, timed => timed.IsOpen(call.Now) || calendar.CountsForTotal(timed, call.Now));

        // Ten turns with many bought rolls can earn more than the maximum. The points are capped instead of refused, so that the player doesn't lose
        // all of them.
        int amount = Math.Min(call.Body.Int("Amount"), timed.Series.MaxScore);
        string receipt = call.Body.Text("AdToken");
        // After the cap, only amounts from 1 to MaxScore pass. The receipt must not be empty,
        // since repeats are recognised by it.
        return amount < 1 || receipt.Length is 0 or > Receipts.MaxLength || call.Body.Text("ScoreName") != timed.Series.ScoreName
            ? throw new RefusedException(ErrorCodes.UnreadableRequest)
            : SocialDeed.RepeatableChange(connection =>
            {
                // 0 stands for "no team" and is refused below only if the event is for teams.
                long team = timed.Series.IsForTeams ? FindTeam(connection, call) : 0;
                if (events.Find(connection, timed, call.PlayerId) is not { } entry || (team == 0 && timed.Series.IsForTeams))
                {
                    return SocialDeed.Refuse(ErrorCodes.UnreadableRequest);
                }

                // The points of such an event are added up from another series by SumBests, so the
                // reported amount is ignored and the stored points are returned.
                if (timed.Series.BestsOf != 0)
                {
                    return new() { ["Score"] = entry.Points };
                }

                // The negated comparison also catches a missing entry in the adding event: null >=
                // 500 is false, so 500 points are refused just as they are when only 300 have been
                // counted there.
                if (calendar.FindSum(timed) is { } sum && !(events.Find(connection, sum, call.PlayerId)?.Points >= amount))
                {
                    // The game first has to report all its matches to the event that adds them up. It retries until they have been counted there.
                    throw new RefusedException(ErrorCodes.EarnedTooFast);
                }

                int score = Events.AddPoints(connection, entry, timed.Series.IsForTeams ? team : entry.GroupId, amount, receipt, call.Now);
                // The entry was read before the points were added, so it still holds the old
                // score. In an open event, a request that doesn't raise the score therefore skips
                // the total and the limits; in a closed one, both are always updated.
                if (score > entry.Points || timed.IsClosed(call.Now))
                {
                    if (calendar.FindTotal(timed) is { } bests)
                    {
                        events.SumBests(connection, bests, call.PlayerId, call.Now);
                    }

                    limits.Count(connection, call.PlayerId, FormattableString.Invariant($"{timed.Id}"), timed.StartsOn, amount, timed.Series.GoodScore);
                }

                return new() { ["Score"] = score };
            });
    }

    private SocialDeed Refresh(SocialCall call)
    {
        // There is no upper time limit, so results can still be viewed after the end.
        var timed = Require(call, timed => timed.HasBegun(call.Now));
        return SocialDeed.Look(connection =>
        {
            if (timed.Series.HasBoards)
            {
                return new() { ["UpdatedLeaderboard"] = ToJson(timed, events.FindBoard(connection, timed, call.PlayerId, call.Now)) };
            }

            if (timed.Series.IsSolo)
            {
                // A solo event has no rivals: the table holds just the player's own row, or
                // nothing before joining.
                return new() { ["UpdatedLeaderboard"] = ToJson(timed, events.Find(connection, timed, call.PlayerId) is { } me ? [new(me.PlayerId, me.Points)] : []) };
            }

            long team = FindTeam(connection, call);
            var (players, ranked, position) = events.Rank(connection, timed, team, call.Now);
            var answer = new JsonObject { ["UpdatedLeaderboard"] = ToJson(timed, players), ["UpdatedTeamLeaderboard"] = ToJson(timed, ranked) };
            answer["UpdatedTeamLeaderboard"]!["MyPosition"] = position;
            answer["UpdatedLeaderboard"]!["LeastPoints"] = events.FindLeastPoints(connection, timed, team, call.Now);
            return answer;
        });
    }

    private SocialDeed Claim(SocialCall call)
    {
        // Unlike the steps in ClaimStep, which can be claimed once the event has begun, the final
        // prize needs a closed event.
        var timed = Require(call, timed => timed.IsClosed(call.Now));
        return SocialDeed.RepeatableChange(connection => events.Find(connection, timed, call.PlayerId) is { } entry
            ? Tell(events.Claim(connection, entry, call.Now))
            : SocialDeed.Refuse(ErrorCodes.UnreadableRequest));

        JsonObject Tell((int Position, EventPrize? Prize) result)
        {
            var answer = new JsonObject { ["Rank"] = result.Position, ["FullConfiguration"] = timed.ToJson() };
            // Without a prize, the answer still tells the rank but has no PrizeTier.
            if (result.Prize is { } prize)
            {
                answer["PrizeTier"] = prize.ToJson();
            }

            return answer;
        }
    }

    private SocialDeed ClaimStep(SocialCall call)
    {
        var timed = Require(call, timed => timed.HasBegun(call.Now));
        return SocialDeed.RepeatableChange(connection =>
            events.Find(connection, timed, call.PlayerId) is { } entry && Events.ClaimStep(connection, entry, call.Body.Int("ThresholdClaimed"))
                ? []
                : SocialDeed.Refuse(ErrorCodes.UnreadableRequest));
    }

    private long FindTeam(SqliteConnection connection, SocialCall call) => teams.FindMember(connection, call.PlayerId)?.TeamId ?? 0;

    /// <summary>
    /// An unknown id and a wrong time give the same error. Id 3000012, for example, is number 12 of
    /// series 3.
    /// </summary>
    private TimedEvent Require(SocialCall call, Predicate<TimedEvent> condition) =>
        calendar.Find(call.Body.Number("EventId")) is { } timed && condition(timed) ? timed : throw new RefusedException(ErrorCodes.UnreadableRequest);

    private static JsonObject ToJson(TimedEvent timed, IEnumerable<EventPlace> table) => new()
    {
        ["EventId"] = timed.Id,
        ["Scores"] = new JsonArray([.. table.Select(place => new JsonObject { ["PlayerId"] = place.Id, ["Score"] = place.Points })]),
    };
}
