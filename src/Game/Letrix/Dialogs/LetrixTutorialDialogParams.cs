namespace Studio.Game;

/// <summary>Asks for the rules of the word game.</summary>
public sealed class LetrixTutorialDialogParams : BaseDialogParams<bool>
{
    public LetrixTutorialDialogParams() => AssetName = "UI/Letrix/" + nameof(LetrixTutorialDialog);
}
