/*
 * Writes a finished match into the player's stored run: the bracket slot, the round reached and
 * the number of titles. HandleMatchComplete queues it ahead of the phase update, and that order
 * matters because Run ignores a match once the phase has left PlayOffsInMatch.
 */
namespace Studio.Game;

/// <summary>Stores the result of the player's match. A win leads to the next round. Only counts once, while the match is in progress.</summary>
public sealed partial class PlayOffsMatchFinishedCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<PlayOffsMatchFinishedCommand>();

    public static PlayerCommand Create(bool playerWon, bool draw, int playerScore, int opponentScore) => new()
    {
        PlayOffsMatchFinished = new() { PlayerWon = playerWon, Draw = draw, PlayerScore = playerScore, OpponentScore = opponentScore },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing PlayOffsMatchFinished command.");
        var state = ServiceLocator.PlayOffs.GetState(player);
        if (state.Phase != PlayOffsPhase.PlayOffsInMatch)
        {
            return PlayerCommandResult.OK();
        }

        if (PlayerWon || !Draw)
        {
            // The slot is taken from CurrentRound before that changes below. In the final, round 3
            // gives match 14.
            state.BracketSlots.Add(new PlayOffsBracketSlot
            {
                SlotIndex = ServiceLocator.PlayOffs.GetPlayerNodeForRound(state.CurrentRound),
                Resolved = true,
                WinnerIndex = PlayerWon ? 0 : 1,
                Score1 = PlayerScore,
                Score2 = OpponentScore,
            });
            state.CurrentRound = PlayerWon ? state.CurrentRound + 1 : 0;
            // Winning the final raises the round from 3 to 4, which counts a title. A defeat has
            // just set it to 0.
            state.ChampionshipCount += state.CurrentRound >= PlayOffsManager.TotalRounds ? 1 : 0;
        }

        player.PutMatchAway(PlayOffsManager.PlayOffsMatchId);
        return PlayerCommandResult.OK();
    }
}
