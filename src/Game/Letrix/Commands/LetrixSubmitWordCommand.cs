namespace Studio.Game;

/// <summary>Keeps a guess that was accepted.</summary>
public sealed partial class LetrixSubmitWordCommand : IPlayerCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<LetrixSubmitWordCommand>();

    public static PlayerCommand Create(int gameBoardEtid, string word, int key) =>
        new() { LetrixSubmitWord = new() { GameBoardEtid = gameBoardEtid, Word = word, Key = key } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing SubmitWord command.");
        return LetrixCommands.ChangeWord(player, GameBoardEtid, Key, word =>
        {
            word.Guesses.Add(Word);
            player.NotePlay();
            LetrixCommands.Stamp(player, containingCommand);
            if (word.IsTiming)
            {
                word.KeepPlayTime(containingCommand.CommandTime);
            }

            return null;
        });
    }
}
