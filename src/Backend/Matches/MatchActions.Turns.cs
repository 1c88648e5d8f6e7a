using Google.Protobuf;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

internal sealed partial class MatchActions
{
    /// <summary>The first game that opens a match tells how it begins; whoever comes later takes that over.</summary>
    private SocialDeed StartMatch(SocialCall call)
    {
        var (quoted, record) = ReadRecord(call);
        return SocialDeed.Change(connection =>
        {
            var match = RequireMatch(connection, call);
            if (match.Status == MatchRecord.Init)
            {
                if (record is null || record.MatchId != match.MatchId || record.TurnCount > match.TurnCount)
                {
                    throw new RefusedException(ErrorCodes.TurnNotStored);
                }

                match.State = quoted;
                match.Turns = ByteString.CopyFrom(record.Turns);
                match.Status = MatchRecord.InProgress;
                match.Locale = call.Body.Text("Locale") is { Length: > 0 } locale ? locale : match.Locale;
                match.GameMeta = call.Body.Text("GameMeta") is { Length: > 0 } meta ? meta : match.GameMeta;
                match.Difficulty = call.Body.Text("Difficulty") is { Length: > 0 } difficulty ? difficulty : match.Difficulty;
                match.Touch(call.Now);
                keeper.Save(connection, match);
                call.Afterwards(() => keeper.Tell(match, except: call.PlayerId));
            }

            return Answer(match, call);
        });
    }

    private SocialDeed PassTurn(SocialCall call)
    {
        var botTurn = ReadBotTurn(call);
        return StoreTurn(call, (match, record) =>
        {
            match.ActivePlayer = match.OpponentOf(record.LastPlayer);
            if (match.IsBotMatch && record.LastPlayer == call.PlayerId)
            {
                // A bot that has prepared nothing leaves the turn to the player.
                match.BotTurn = botTurn is { } turn && PlayedRecord.Contains(turn.Turns.Span, record.Turns) && turn.Turns.Length > record.Turns.Length ? turn : null;
                match.ActivePlayer = match.BotTurn is null ? call.PlayerId : match.ActivePlayer;
            }
        });
    }

    private SocialDeed CompleteMatch(SocialCall call) => StoreTurn(call, (match, record) =>
    {
        match.ActivePlayer = match.OpponentOf(record.LastPlayer);
        if (match.Players.Count > 1)
        {
            match.EndDescription = call.Body.Text("CompleteDescription");
            match.End(record.LastPlayer, record.Leader, call.Now);
        }
    });

    /// <summary>
    /// Stores one more turn. A game that does not know that its turn was stored sends it again, with a new time, and hears that all is
    /// well; so does one whose match has ended, or its player would be asked to try again for ever.
    /// </summary>
    private SocialDeed StoreTurn(SocialCall call, Action<MatchRecord, PlayedRecord> finish)
    {
        var (quoted, record) = ReadRecord(call);
        return SocialDeed.Change(connection =>
        {
            var match = RequireMatch(connection, call);
            if (match.IsEnded || (record is { TurnCount: > 0 } && PlayedRecord.Contains(match.Turns.Span, record.Turns)))
            {
                return Answer(match, call);
            }

            if (record is null || record.MatchId != match.MatchId)
            {
                return SocialDeed.Refuse(record is null ? ErrorCodes.TurnNotStored : ErrorCodes.WrongMatch, Answer(match, call));
            }

            bool isBotTurn = match.IsBotMatch && record.LastPlayer == match.OpponentOf(call.PlayerId);
            if (!record.Continues(match.Turns.Span) || (record.LastPlayer != call.PlayerId && !isBotTurn))
            {
                return SocialDeed.Refuse(ErrorCodes.TurnNotStored, Answer(match, call));
            }

            if (match.ActivePlayer != record.LastPlayer)
            {
                return call.Body.Flag("NotYourTurnIsSuccess") ? Answer(match, call) : SocialDeed.Refuse(ErrorCodes.TurnNotStored, Answer(match, call));
            }

            match.State = quoted;
            match.Turns = ByteString.CopyFrom(record.Turns);
            match.TurnCount = record.TurnCount;
            match.TurnDescription = call.Body.Text("TurnDescription");
            match.TurnMeta = call.Body.Text("TurnMeta");
            match.LastBotMoveOn = isBotTurn ? call.Now : match.LastBotMoveOn;
            match.BotTurn = null;
            match.Touch(call.Now);
            finish(match, record);
            Save(connection, match, call);
            return Answer(match, call);
        });
    }

    private SocialDeed ConcedeMatch(SocialCall call) => SocialDeed.Change(connection =>
    {
        var match = RequireMatch(connection, call);
        if (!match.IsEnded)
        {
            match.WasConceded = true;
            match.ConcededBy = call.PlayerId;
            match.End(call.PlayerId, match.OpponentOf(call.PlayerId) is > 0 and var winner ? winner : null, call.Now);
            Save(connection, match, call);
        }

        return WithMyState(connection, call, Answer(match, call));
    });

    private void Save(SqliteConnection connection, MatchRecord match, SocialCall call)
    {
        keeper.Save(connection, match);
        call.Afterwards(() => keeper.Tell(match, except: call.PlayerId));
    }

    private static (ByteString Quoted, PlayedRecord? Record) ReadRecord(SocialCall call) =>
        (ByteString.CopyFrom(call.Body.QuotedText("SerializedGameState")), PlayedRecord.Read(call.Body.Text("SerializedGameState"), isQuoted: true));

    private static BotTurn? ReadBotTurn(SocialCall call) => PlayedRecord.Read(call.Body.Text("BotTurnData"), isQuoted: false) is { } record
        ? new()
        {
            State = ByteString.CopyFrom(call.Body.QuotedText("BotTurnData")),
            Turns = ByteString.CopyFrom(record.Turns),
            ActsOn = call.Now + Math.Clamp(call.Body.Int("BotTurnDelay"), 0, 86_400),
            Description = call.Body.Text("BotNewMoveDescription"),
            NotificationTitle = call.Body.Text("BotNextMovePNTitle"),
            NotificationText = call.Body.Text("BotNextMovePNBody"),
            IsLast = call.Body.Flag("BotNextMoveCompleted"),
            EndDescription = call.Body.Text("BotMatchCompletedText"),
            Winner = record.Leader,
        }
        : null;
}
