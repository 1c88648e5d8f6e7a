using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Starts the clock of a word when the player opens it.</summary>
public sealed partial class LetrixBoardEnterCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create(int gameBoardEtid, int key) =>
        new() { LetrixBoardEnter = new() { GameBoardEtid = gameBoardEtid, Key = key } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        return LetrixCommands.ChangeWord(player, GameBoardEtid, Key, word =>
        {
            // The clock of a word that is over stands still.
            if (!word.Finished)
            {
                word.LastStartTime = Timestamp.FromDateTime(containingCommand.CommandTime);
                word.IsTiming = true;
            }

            if (Key == ServiceLocator.LetrixManager.GetDateOffset(GameBoardEtid))
            {
                // Words of earlier days are ended without the player.
                LetrixCommands.Stamp(player, containingCommand);
            }

            return null;
        }, "no board state", "no board word state");
    }
}
