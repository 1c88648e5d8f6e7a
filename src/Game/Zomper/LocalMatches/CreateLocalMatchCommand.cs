namespace Studio.Game;

/// <summary>Adds a match against a bot that is played on this device only.</summary>
public sealed partial class CreateLocalMatchCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<CreateLocalMatchCommand>();

    /// <param name="uniqueId">The match's id. An existing match with this id is replaced.</param>
    /// <param name="type">The kind of match.</param>
    /// <param name="gameState">The state of the new match, without participants.</param>
    /// <param name="opponentIcon">The bot's avatar; empty to use the one from its profile.</param>
    /// <param name="opponentName">The bot's name; empty to use the one from its profile.</param>
    /// <param name="eventId">The event that the match belongs to, or 0.</param>
    /// <param name="opponentId">The bot's player id, or -1.</param>
    public static PlayerCommand Create(
        string uniqueId, LocalMatchType type, MatchGameState gameState, string opponentIcon, string opponentName, long eventId, long opponentId) => new()
        {
            CreateLocalMatch = new()
            {
                UniqueId = uniqueId,
                Type = type,
                GameState = gameState,
                OpponentIcon = opponentIcon,
                OpponentName = opponentName,
                EventId = eventId,
                OpponentId = opponentId,
            },
        };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing CreateLocalMatch command.");
        GameState.Players.Add(new MatchGamePlayer { PlayerId = player.Id });
        GameState.Players.Add(new MatchGamePlayer { PlayerId = OpponentId });
        player.LocalMatches[UniqueId] = new LocalMatch
        {
            UniqueId = UniqueId,
            LocalMatchType = Type,
            GameState = GameState,
            IsPlayerTurn = true,
            Status = Match.MatchStatus_InProgress,
            LastMoveOn = (long)now.ToUnixTime(),
            OpponentIcon = OpponentIcon,
            OpponentName = OpponentName,
            EventId = EventId,
            OpponentId = OpponentId,
        };
        if (Type == LocalMatchType.Bot)
        {
            if (player.GetEntityTemplateById(KnownETs.FtueLobbyNewGame) is { } lesson)
            {
                // A player who has started a match doesn't need the tutorial about it.
                player.MarkUXScriptComplete(lesson);
            }

            player.GamesSinceHardBotMatch = FeatureHardBotManager.IsHard(GameState.BotDifficultyEtid) ? 0 : player.GamesSinceHardBotMatch + 1;
        }

        return PlayerCommandResult.OK();
    }
}
