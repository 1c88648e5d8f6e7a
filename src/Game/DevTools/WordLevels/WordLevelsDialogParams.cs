namespace Studio.Game;

/// <summary>Parameters of <see cref="WordLevelsDialog"/>. Not a system dialog, so that the dialogs of word levels open on top of it.</summary>
public sealed class WordLevelsDialogParams : DeveloperToolParams
{
    public WordLevelsDialogParams() => IsSystemDialog = false;
}
