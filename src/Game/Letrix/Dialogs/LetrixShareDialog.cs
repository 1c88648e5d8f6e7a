namespace Studio.Game;

/// <summary>Copies or mails the coloured squares of a word.</summary>
public sealed class LetrixShareDialog : BaseDialog<LetrixShareDialogParams>
{
    public LetrixShareBehaviour ShareBehaviour = null!;

    /// <summary>True when the player has shared.</summary>
    public static Task<bool> Display(LetrixActiveBoardWord activeWord) => new LetrixShareDialogParams { ActiveWord = activeWord }.Open();

    protected override void Show() => ShareBehaviour.Init(Parameters.ActiveWord, OnShared);

    private void OnShared()
    {
        Parameters.Result = true;
        Close();
    }
}
