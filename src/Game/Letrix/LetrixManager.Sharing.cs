using System.Globalization;

namespace Studio.Game;

// Creates the text with which players share a word.
public sealed partial class LetrixManager
{
    /// <summary>Returns the player's guesses as coloured squares, with a line of text. Empty for a word that wasn't found.</summary>
    public string GetShareString(LetrixActiveBoardWord activeWord, string shareSrc, bool html)
    {
        if (!TryGetBoardWordState(activeWord, out var state) || !IsComplete(state))
        {
            _log.Error("Cannot share");
            return "";
        }

        var message = GetBoard(activeWord.gameBoardEtid)!.ShareMessage;
        // Services that run inside the game have no page that friends could open.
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

        // Texts write a line break as a backslash and an "n", which only labels convert.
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
