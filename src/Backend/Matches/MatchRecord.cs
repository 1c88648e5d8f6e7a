using System.Text;

namespace Studio.Backend;

/// <summary>A match as stored by the match service, with the rules that apply to every move and end.</summary>
internal sealed partial class MatchRecord
{
    public const string Init = "Init";
    public const string InProgress = "InProgress";
    public const string Complete = "Complete";

    /// <summary>The source of matches with a random opponent.</summary>
    public const string Random = "random";

    private ReadOnlyMemory<byte>? _state;
    private ReadOnlyMemory<byte>? _botState;
    private ReadOnlyMemory<byte>? _view;

    /// <summary>
    /// Reads one of the texts below from its column, when it is first used: most moves replace the texts without reading them. Only valid during the
    /// transaction.
    /// </summary>
    public Func<string, byte[]> ReadText { private get; set; } = _ => [];

    /// <summary>The match record of the game, in the JSON that games send and receive.</summary>
    public ReadOnlyMemory<byte> State
    {
        get => _state ??= ReadText("state");
        set => _state = value;
    }

    /// <summary>The match record after the bot's prepared turn. It is escaped once less than <see cref="State"/>.</summary>
    public ReadOnlyMemory<byte> BotState
    {
        get => _botState ??= ReadText("bot_state");
        set => _botState = value;
    }

    /// <summary>The match as JSON, as all its players may see it, without the games' records.</summary>
    public ReadOnlyMemory<byte> View
    {
        get => _view ??= ReadText("view");
        set => _view = value;
    }

    /// <summary>The player whose game made the last change, and so needn't be notified; 0 for nobody.</summary>
    public long ChangedBy { get; set; }

    public bool IsEnded => Status == Complete;

    /// <summary>True if the match was cancelled before both players had played.</summary>
    public bool WasCalledOff => WasConceded && TurnCount < 2;

    /// <summary>True if the player was challenged and hasn't played yet. Players with a random opponent have both asked for the match.</summary>
    public bool IsUnanswered(long playerId) => !IsBotMatch && Source != Random && CreatedBy != playerId && TurnCount < 2;

    /// <summary>True if one player has challenged the other and both have played. They may take more time.</summary>
    public bool IsAmongFriends => !IsBotMatch && Source != Random && !WasQuietInvitation && TurnCount > 1;

    /// <summary>True if two random opponents have just been matched, and nobody has played yet.</summary>
    public bool IsFirstTurnAwaited => !IsBotMatch && Source == Random && Players.Count == 2 && TurnCount == 0;

    /// <summary>Returns the other player, or 0 while there is none.</summary>
    public long OpponentOf(long playerId) => Players.FirstOrDefault(id => id != playerId);

    /// <summary>The start of the time that the active player has for a move.</summary>
    public long WaitsSince => LastMoveOn + AwaySeconds;

    /// <summary>Sets the time of the last change, which always increases, because games only use this time to detect changes.</summary>
    public void Touch(long now)
    {
        LastMoveOn = Math.Max(now, LastMoveOn + 1);
        AwaySeconds = 0;
    }

    /// <summary>Marks the match as changed without a move. The active player gets no more time.</summary>
    public void Show(long now)
    {
        long waitsSince = WaitsSince;
        Touch(now);
        AwaySeconds = waitsSince - LastMoveOn;
    }

    /// <summary>Ends the match. The player who was waiting becomes the active one, because this is what waiting games look for.</summary>
    /// <param name="endedBy">The player who made the last move, gave up or ran out of time.</param>
    /// <param name="winner">0 for a draw, null if there is no winner because there was no opponent.</param>
    /// <param name="now">In Unix seconds.</param>
    public void End(long endedBy, long? winner, long now)
    {
        Status = Complete;
        Touch(now);
        FinishedOn = now;
        ActivePlayer = OpponentOf(endedBy) is > 0 and var other ? other : endedBy;
        Winners.Clear();
        if (winner is { } id)
        {
            Winners.Add(id);
        }

        BotTurn = null;
        BotState = default;
        Reminders.Clear();
    }

    /// <summary>Plays the bot's prepared turn, and removes it, so that it is only played once.</summary>
    public void PlayBotTurn(BotTurn turn, long now)
    {
        long bot = ActivePlayer;
        State = RawJson.Quote(Encoding.UTF8.GetString(BotState.Span));
        Turns = turn.Turns;
        TurnCount++;
        TurnDescription = turn.Description;
        TurnMeta = "";
        LastBotMoveOn = now;
        Touch(now);
        ActivePlayer = OpponentOf(bot);
        BotTurn = null;
        BotState = default;
    }
}
