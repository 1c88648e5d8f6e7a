using System.Globalization;

namespace Studio.Game;

// What the player tells others about a word.
public sealed partial class LetrixManager
{
    /// <summary>The player's way to a word as coloured squares, with a line about it; nothing for a word that wasn't found.</summary>
    public string GetShareString(LetrixActiveBoardWord activeWord, string shareSrc, bool html)
    {
        if (!TryGetBoardWordState(activeWord, out var state) || !IsComplete(state))
        {
            _log.Error("Cannot share");
            return "";
        }

        var message = GetBoard(activeWord.gameBoardEtid)!.ShareMessage;
        // The services inside a game have no page that friends could open.
        string link = GameApp.Current.HasOwnServices ? "" : $"{GameConstants.AppPageUrl}?src={Uri.EscapeDataString(shareSrc)}";
        var values = new Dictionary<string, string>
        {
            ["guesses"] = state.Guesses.Count.ToString(CultureInfo.InvariantCulture),
            ["clickUrl"] = html ? Loc.alize(message.Sheet, "share_link_html", "clickUrl", link) : link,
            ["board"] = string.Concat(state.Guesses.Select(guess => "\n" + string.Concat(GetLetterStates(guess, activeWord.word).Select(GetSquare)))),
        };
        if (activeWord is LetrixTimeLimitedWord { startTime: var day })
        {
            values["date"] = day.ToString("d", LocaleUtils.Culture);
        }

        // Only labels know how texts write a new line.
        string text = Loc.alize(message.Sheet, message.Key + (state.Guesses.Count > 1 ? "_plural" : ""), values);
        return text.Replace("\\n", "\n", StringComparison.Ordinal).TrimEnd();
    }

    private static string GetSquare(LetrixLetterState state) => state switch
    {
        LetrixLetterState.Correct => "🟩",
        LetrixLetterState.InWord => "🟨",
        _ => "⬛",
    };
}
