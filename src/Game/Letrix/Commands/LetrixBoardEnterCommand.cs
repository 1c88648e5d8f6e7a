using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Starts the timer of a word when the player opens it.</summary>
public sealed partial class LetrixBoardEnterCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(int gameBoardEtid, int key) =>
        new() { LetrixBoardEnter = new() { GameBoardEtid = gameBoardEtid, Key = key } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        return LetrixCommands.ChangeWord(player, GameBoardEtid, Key, word =>
        {
            // The timer of a finished word doesn't run.
            if (!word.Finished)
            {
                word.LastStartTime = Timestamp.FromDateTime(now);
                word.IsTiming = true;
            }

            if (Key == ServiceLocator.LetrixManager.GetDateOffset(GameBoardEtid))
            {
                // Words of earlier days are finished without the player, so they don't count as a visit.
                LetrixCommands.Stamp(player, now);
            }

            return null;
        }, "no board state", "no board word state");
    }
}
