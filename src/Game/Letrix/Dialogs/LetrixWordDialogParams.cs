namespace Studio.Game;

/// <summary>Parameters of dialogs about a word. The result is true if the player wants to play another word.</summary>
public abstract class LetrixWordDialogParams : BaseDialogParams<bool>
{
    protected LetrixWordDialogParams(string dialog) => AssetName = "UI/Letrix/" + dialog;

    public int GameBoardEtid { get; init; }

    public LetrixActiveBoardWord? ActiveWord { get; init; }
}
