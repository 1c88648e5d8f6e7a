using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

internal sealed partial class MatchActions
{
    private const string _score = "DefaultMatchmaking";

    /// <summary>Seats the player with one who waits, or lets them begin and wait.</summary>
    private SocialDeed FindMatch(SocialCall call)
    {
        var wanted = ReadMatch(call);
        wanted.Source = "random";
        wanted.Queue = call.Body.Text("QueueName");
        wanted.Locale = call.Body.Text("Locale");
        wanted.IsActiveMatch = call.Body.Flag("IsActiveMatch");
        bool isBotMatch = call.Body.Flag("IsBotMatch");
        return SocialDeed.Change(connection =>
        {
            RequireRoom(connection, call.PlayerId);
            if (isBotMatch)
            {
                var met = store.FindAll(connection, call.PlayerId).SelectMany(match => match.Players).ToHashSet();
                long[] strangers = [.. bots.All.Keys.Where(bot => !met.Contains(bot))];
                SeatBot(wanted, Random.Shared.GetItems(strangers.Length > 0 ? strangers : [.. bots.All.Keys], 1)[0], movesFirst: call.Body.Flag("BotMoveFirst"));
            }
            else if (store.FindOpenSeat(
                connection, MatchKeeper.OpenSeat(wanted.Queue, wanted.Format, wanted.Stakes),
                store.FindPlayer(connection, call.PlayerId).Scores.GetValueOrDefault(_score), call.PlayerId) is { } match)
            {
                match.Players.Add(call.PlayerId);
                match.ActivePlayer = match.ActivePlayer == 0 ? call.PlayerId : match.ActivePlayer;
                match.Touch(call.Now);
                return Open(connection, match, call);
            }

            return Open(connection, wanted, call);
        });
    }

    /// <summary>Challenges a certain player, also once more after a match.</summary>
    private SocialDeed CreateCustomMatch(SocialCall call)
    {
        long opponent = call.Body.Number("OpponentPlayerId");
        var wanted = ReadMatch(call);
        wanted.Source = call.Body.Text("Source");
        wanted.RematchOf = call.Body.Text("RematchId");
        return SocialDeed.Change(connection =>
        {
            if (wanted.RematchOf.Length > 0 && store.FindRematch(connection, wanted.RematchOf) is { } rematch && rematch.Players.Contains(call.PlayerId))
            {
                return WithMyState(connection, call, Answer(rematch, call));
            }

            RequireRoom(connection, call.PlayerId);
            if (bots.All.ContainsKey(opponent))
            {
                SeatBot(wanted, opponent, movesFirst: false);
            }
            else if (opponent != call.PlayerId && profiles.Find(connection, opponent) is { IsDeleted: false })
            {
                wanted.Players.Add(opponent);
            }
            else
            {
                throw new RefusedException(ErrorCodes.UnreadableRequest);
            }

            return WithMyState(connection, call, Open(connection, wanted, call));
        });
    }

    /// <summary>What a request says of a new match, with its player alone at the table.</summary>
    private MatchRecord ReadMatch(SocialCall call)
    {
        var match = new MatchRecord
        {
            MatchId = Guid.NewGuid().ToString(),
            Status = MatchRecord.Init,
            Format = call.Body.Text("Format") is { Length: > 0 } format ? format : _defaultFormat,
            Difficulty = call.Body.Text("Difficulty"),
            GameMeta = call.Body.Text("GameMeta"),
            Stakes = Math.Max(call.Body.Int("Stakes"), 0),
            Players = { call.PlayerId },
            CreatedBy = call.PlayerId,
            ActivePlayer = call.PlayerId,
            CreatedOn = call.Now,
            LastMoveOn = call.Now,
        };
        return settings.MatchFormats.ContainsKey(match.Format) ? match : throw new RefusedException(ErrorCodes.UnreadableRequest);
    }

    private static void SeatBot(MatchRecord match, long bot, bool movesFirst)
    {
        match.Players.Add(bot);
        match.IsBotMatch = true;
        match.TurnCount = movesFirst ? 1 : 0;
    }

    private void RequireRoom(SqliteConnection connection, long playerId)
    {
        int limit = store.FindPlayer(connection, playerId).MatchLimit is > 0 and var own ? own : settings.MatchLimit;
        if (store.FindRunning(connection, playerId).Count >= limit)
        {
            throw new RefusedException(ErrorCodes.TooManyMatches);
        }
    }

    private JsonObject Open(SqliteConnection connection, MatchRecord match, SocialCall call)
    {
        foreach (long player in match.Players.Where(player => !bots.All.ContainsKey(player)))
        {
            store.Seat(connection, match.MatchId, player);
        }

        keeper.Save(connection, match);
        if (match.Status != MatchRecord.Init)
        {
            call.Afterwards(() => keeper.Tell(match, except: call.PlayerId));
        }

        return Answer(match, call);
    }
}
