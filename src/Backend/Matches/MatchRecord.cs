using System.Text;

namespace Studio.Backend;

/// <summary>A match as the match service keeps it, and what is true of every move and end.</summary>
internal sealed partial class MatchRecord
{
    public const string Init = "Init";
    public const string InProgress = "InProgress";
    public const string Complete = "Complete";

    /// <summary>The source of a match whose players found each other.</summary>
    public const string Random = "random";

    private ReadOnlyMemory<byte>? _state;
    private ReadOnlyMemory<byte>? _botState;
    private ReadOnlyMemory<byte>? _view;

    /// <summary>Reads a text below by its column when somebody asks for it: most moves bring new ones. It lasts as long as the change.</summary>
    public Func<string, byte[]> ReadText { private get; set; } = _ => [];

    /// <summary>The game's record, in the JSON that games send and get.</summary>
    public ReadOnlyMemory<byte> State
    {
        get => _state ??= ReadText("state");
        set => _state = value;
    }

    /// <summary>The same after the bot's turn, quoted once less.</summary>
    public ReadOnlyMemory<byte> BotState
    {
        get => _botState ??= ReadText("bot_state");
        set => _botState = value;
    }

    /// <summary>What all who sit at the table may see of the match, in JSON, without the game's records.</summary>
    public ReadOnlyMemory<byte> View
    {
        get => _view ??= ReadText("view");
        set => _view = value;
    }

    /// <summary>The player whose game has just changed the match, and hears of it in the answer; 0 for nobody.</summary>
    public long ChangedBy { get; set; }

    public bool IsEnded => Status == Complete;

    /// <summary>It has ended before both had played.</summary>
    public bool WasCalledOff => WasConceded && TurnCount < 2;

    /// <summary>Players who find each other want the match both; whoever is challenged has not said so before their first turn.</summary>
    public bool IsUnanswered(long playerId) => !IsBotMatch && Source != Random && CreatedBy != playerId && TurnCount < 2;

    /// <summary>One has challenged the other, and both have played: they may take their time.</summary>
    public bool IsAmongFriends => !IsBotMatch && Source != Random && !WasQuietInvitation && TurnCount > 1;

    /// <summary>One who waited was found before the first turn, and the other has come to play now.</summary>
    public bool IsFirstTurnAwaited => !IsBotMatch && Source == Random && Players.Count == 2 && TurnCount == 0;

    /// <summary>The other player, or 0 while the seat is free.</summary>
    public long OpponentOf(long playerId) => Players.FirstOrDefault(id => id != playerId);

    /// <summary>When the time began that the player has for a move.</summary>
    public long WaitsSince => LastMoveOn + AwaySeconds;

    /// <summary>Games see by the time of the last move alone that something is new, so it always grows.</summary>
    public void Touch(long now)
    {
        LastMoveOn = Math.Max(now, LastMoveOn + 1);
        AwaySeconds = 0;
    }

    /// <summary>Shows that something is new, though nobody has moved: whoever must has no more time for it.</summary>
    public void Show(long now)
    {
        long waitsSince = WaitsSince;
        Touch(now);
        AwaySeconds = waitsSince - LastMoveOn;
    }

    /// <summary>Ends the match. Whoever waits for the other becomes active, which is what waiting games look for.</summary>
    /// <param name="endedBy">Who made the last move, gave up or stayed away.</param>
    /// <param name="winner">0 for a draw, null when nobody wins because nobody came.</param>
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

    /// <summary>Plays the bot's turn once, whether the service does it in time or the player's game comes first.</summary>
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
