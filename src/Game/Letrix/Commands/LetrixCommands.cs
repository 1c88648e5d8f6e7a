using System.Globalization;

namespace Studio.Game;

/// <summary>Helpers that the word game's commands share.</summary>
internal static class LetrixCommands
{
    /// <summary>Changes a word that the player has started. Does nothing if there is no such word or the change returns an error.</summary>
    public static PlayerCommandResult ChangeWord(
        Player player,
        int gameBoardEtid,
        int key,
        Func<LetrixBoardWordState, string?> change,
        string noBoard = "No BoardState for {0}",
        string noWord = "No BoardWordState for {0} Key {1}")
    {
        LetrixBoardWordState? word = null;
        bool hasBoard = player.LetrixBoardStates.TryGetValue(gameBoardEtid, out var board);
        string? error = board?.BoardWordStates.TryGetValue(key, out word) == true
            ? change(word!)
            : string.Format(CultureInfo.InvariantCulture, hasBoard ? noWord : noBoard, GetName(player, gameBoardEtid), key);
        return error is null ? PlayerCommandResult.OK() : PlayerCommandResult.Error(error);
    }

    public static string GetName(Player player, int etid) => player.EntityTemplateManager.GetEntityTemplateName(etid);

    /// <summary>Stores when the player last opened a word or guessed. Reminders stop if that was long ago.</summary>
    public static void Stamp(Player player, DateTime now) =>
        SetTimerCommand.SetTimeInternalLogic(player, LetrixManager.InteractTimer, (long)now.ToUnixTime());

    /// <summary>Returns the start of the day after tomorrow in the player's time zone.</summary>
    public static Date GetStreakEnd(DateTime now) => Date.FromDateTime(GameTime.ToLocal(now).Date.AddDays(2), DateType.Local);
}
