namespace Studio.Game;

/// <summary>Copies the coloured squares of a word or sends them by email.</summary>
public sealed class LetrixShareDialog : BaseDialog<LetrixShareDialogParams>
{
    public LetrixShareBehaviour ShareBehaviour = null!;

    /// <summary>Returns true if the player has shared the word.</summary>
    public static Task<bool> Display(LetrixActiveBoardWord activeWord) => new LetrixShareDialogParams { ActiveWord = activeWord }.Open();

    protected override void Show() => ShareBehaviour.Init(Parameters.ActiveWord, OnShared);

    private void OnShared()
    {
        Parameters.Result = true;
        Close();
    }
}
