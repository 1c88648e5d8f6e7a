namespace Studio.Game;

/// <summary>The request for a dialog about a word of the word game; true plays on.</summary>
public abstract class LetrixWordDialogParams : BaseDialogParams<bool>
{
    protected LetrixWordDialogParams(string dialog) => AssetName = "UI/Letrix/" + dialog;

    public int GameBoardEtid { get; init; }

    public LetrixActiveBoardWord? ActiveWord { get; init; }
}
