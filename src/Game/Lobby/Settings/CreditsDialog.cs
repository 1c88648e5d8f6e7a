/*
 * Reads credits.md from the program's folder each time the dialog is shown and turns its simple
 * markup into rich text.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Lists the authors of the pictures, word lists and libraries in the game.</summary>
public sealed class CreditsDialog : BaseDialog<DialogParams>
{
    public Label BodyText = null!;

    public static Task Display() => new DialogParams(nameof(CreditsDialog)).Open();

    protected override void Show() => BodyText.Text = Format(File.ReadAllLines(System.IO.Path.Combine(AppContext.BaseDirectory, "credits.md")));

    /// <summary>
    /// Drops the first two lines. "## Fonts" becomes a bold "Fonts", and "- `abc`" becomes "• abc";
    /// backticks stay only in headings.
    /// </summary>
    private static string Format(IEnumerable<string> lines) => string.Join('\n', lines.Skip(2).Select(line =>
        line.StartsWith("## ", StringComparison.Ordinal) ? StringUtils.WrapWithRichTextBoldTag(line[3..])
        : line.StartsWith("- ", StringComparison.Ordinal) ? "• " + line[2..].Replace("`", "")
        : line.Replace("`", "")));
}
