namespace Studio.Game;

/// <summary>Rolls the dice: all six at the start of a turn, later the ones that aren't set aside.</summary>
public sealed partial class MatchPlayerTurnRollCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<MatchPlayerTurnRollCommand>();

    /// <param name="isFirstRoll">True for the first roll of a turn.</param>
    /// <param name="selectedDice">The faces to set aside; none for the first roll.</param>
    public static PlayerCommand Create(string matchId, bool isFirstRoll, IEnumerable<int>? selectedDice) =>
        new() { MatchPlayerTurnRoll = new() { MatchId = matchId, IsFirstRoll = isFirstRoll, SelectedDice = { selectedDice ?? [] } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing MatchPlayerTurnRoll command.");
        var turn = ServiceLocator.Zomper.GetPlayerTurnState(MatchId, player);
        turn.TakeBack();
        if (player.LocalMatches.TryGetValue(MatchId, out var match))
        {
            // Restart the expiry time when the player continues an old match.
            match.LastMoveOn = Math.Max(match.LastMoveOn, (long)now.ToUnixTime());
        }

        if (IsFirstRoll)
        {
            RollFirst(player, turn);
        }
        else
        {
            RollAgain(turn);
        }

        return PlayerCommandResult.OK();
    }

    private void RollFirst(Player player, PlayerTurnState turn)
    {
        if (turn.IsFirstRollDone)
        {
            _log.Warn("Ignored a repeated first roll");
            return;
        }

        if (player.GetFlag("reroll_tutorial", 0) == 0 && Feature.IsUnlocked(KnownETs.FeatureReRollPowerUp))
        {
            turn.Dice.Clear();
            turn.Dice.Add(player.GetExperimentVariant(ExperimentNames.ReRollPowerUpTutorial, 0) == 1 ? [1, 2, 3, 4, 5, 5] : [5, 2, 5, 5, 5, 3]);
            return;
        }

        ServiceLocator.Zomper.RollDice(MatchId, turn, ZomperGameManager.DiceCount, noZomper: true, IsBonusDue(player));
    }

    /// <summary>True if all six dice of the roll must score. In one variant of an experiment, new players get this in every fifth turn.</summary>
    private static bool IsBonusDue(Player player) =>
        player.GetExperimentVariant(ExperimentNames.MoreBonusRolls, 0) >= 1
        && player.PlayerStats is { GamesStarted: >= 2, GamesPlayed: <= 10 }
        && player.TurnsCompleted % 5 == 0;

    private void RollAgain(PlayerTurnState turn)
    {
        if (SelectedDice.Count == 0 || !turn.HasDice(SelectedDice))
        {
            _log.Warn($"{SelectedDice} can't be set aside from {turn.Dice}");
            return;
        }

        turn.LastDice.Clear();
        turn.LastDice.Add(turn.Dice);
        turn.LastSelectedDice.Clear();
        turn.LastSelectedDice.Add(SelectedDice);
        turn.LastDiceWasReroll = false;
        turn.ActiveBoardState.Rows.Add(new RoundBoardRowState { Dice = { SelectedDice } });
        int left = ZomperGameManager.DiceCount - turn.ActiveBoardState.Rows.Sum(r => r.Dice.Count);
        bool isBonus = left == 0;
        if (isBonus)
        {
            turn.Boards.Add(new RoundBoardState());
        }

        ServiceLocator.Zomper.RollDice(MatchId, turn, isBonus ? ZomperGameManager.DiceCount : left, noZomper: isBonus, forceBonusRoll: false);
    }
}
