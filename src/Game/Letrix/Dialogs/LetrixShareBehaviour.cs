using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The ways to share a word on a desktop, with the text for each.</summary>
public sealed class LetrixShareBehaviour : Component
{
    private const string SourceEmail = "e";
    private const string SourceCopy = "c";

    /// <summary>The line of text to send. The squares below it are drawn separately.</summary>
    public TextLabel Preview = null!;
    public Grid Squares = null!;
    public LetrixGameBoardTile SquareTemplate = null!;

    private LetrixActiveBoardWord _activeWord = new();
    private Action? _onSharedCallback;

    public void Init(LetrixActiveBoardWord activeWord, Action? onSharedCallback)
    {
        (_activeWord, _onSharedCallback) = (activeWord, onSharedCallback);
        Preview.Text = GetShareBody(SourceCopy).Split('\n')[0];
        var letrix = ServiceLocator.LetrixManager;
        if (letrix.TryGetBoardWordState(activeWord, out var state))
        {
            // The squares get smaller if the player has bought many guesses.
            float gap = Squares.Spacing;
            float room = (Squares.Transform.Height + gap) / state.Guesses.Count - gap;
            Squares.CellSize = new Vector2(MathF.Min(Squares.CellSize.Y, room));
            foreach (var found in state.Guesses.SelectMany(guess => letrix.GetLetterStates(guess, activeWord.word)))
            {
                var square = SquareTemplate.SceneObject.Clone(Squares.SceneObject).GetComponent<LetrixGameBoardTile>()!;
                square.SetTileState(LetrixGameBoard.LetterStateToTileState(found));
                square.SafeSetActive(true);
            }
        }
    }

    /// <summary>Opens an email with the text. Without a mail program, the text can still be pasted from the clipboard.</summary>
    private Task OnEmailOptionClicked()
    {
        if (!ServiceLocator.Mail.Compose(new MailMessage("", Loc.alize("share_title"), GetShareBody(SourceEmail))))
        {
            return OnClipboardOptionClicked();
        }

        _onSharedCallback?.Invoke();
        return Task.CompletedTask;
    }

    private async Task OnClipboardOptionClicked()
    {
        App.Host.Clipboard = GetShareBody(SourceCopy);
        var callback = _onSharedCallback;
        await AlertDialog.Display(Loc.alize("letrix_copied_title"), Loc.alize("letrix_copied_body"));
        callback?.Invoke();
    }

    /// <summary>Mail programs only accept plain text.</summary>
    private string GetShareBody(string source) => ServiceLocator.LetrixManager.GetShareString(_activeWord, source, html: false);
}
