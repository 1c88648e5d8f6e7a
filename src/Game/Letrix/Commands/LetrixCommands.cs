using System.Globalization;

namespace Studio.Game;

/// <summary>What the commands of the word game share.</summary>
internal static class LetrixCommands
{
    /// <summary>Changes a word that the player has begun, unless it isn't there or the change answers with an error.</summary>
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

    /// <summary>Remembers when the player last opened a word or guessed. Reminders end when that is long ago.</summary>
    public static void Stamp(Player player, DateTime now) =>
        SetTimerCommand.SetTimeInternalLogic(player, LetrixManager.InteractTimer, (long)now.ToUnixTime());

    /// <summary>The start of the day after tomorrow, on the player's clock.</summary>
    public static Date GetStreakEnd(DateTime now) => Date.FromDateTime(GameTime.ToLocal(now).Date.AddDays(2), DateType.Local);
}
