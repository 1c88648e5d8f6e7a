/*
 * Deletes the stored state of one word but leaves the board and its statistics; a missing board or
 * word also counts as success.
 */
namespace Studio.Game;

/// <summary>Removes a word, so that a new one can be drawn.</summary>
public sealed partial class LetrixRestartBoardCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<LetrixRestartBoardCommand>();

    public static PlayerCommand Create(int gameBoardEtid, int key) =>
        new() { LetrixRestartBoard = new() { GameBoardEtid = gameBoardEtid, Key = key } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing RestartBoard command.");
        if (player.LetrixBoardStates.TryGetValue(GameBoardEtid, out var board))
        {
            // If the state stayed, LetrixStartBoardCommand would reuse it and clear the guesses,
            // but keep ExtraGuesses and the play time.
            board.BoardWordStates.Remove(Key);
        }

        return PlayerCommandResult.OK();
    }
}
