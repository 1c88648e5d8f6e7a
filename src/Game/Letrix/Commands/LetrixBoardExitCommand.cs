namespace Studio.Game;

/// <summary>Stops the clock of a word when the player leaves it.</summary>
public sealed partial class LetrixBoardExitCommand : IPlayerCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<LetrixBoardExitCommand>();

    public static PlayerCommand Create(int gameBoardEtid, int key) =>
        new() { LetrixBoardExit = new() { GameBoardEtid = gameBoardEtid, Key = key } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing ExitBoard command.");
        return LetrixCommands.ChangeWord(player, GameBoardEtid, Key, word =>
        {
            word.StopTiming(containingCommand.CommandTime);
            return null;
        }, "no board state", "no board word state");
    }
}
