namespace Studio.Game;

/// <summary>Asks for the word levels. Their dialogs open above it.</summary>
public sealed class WordLevelsDialogParams : DeveloperToolParams
{
    public WordLevelsDialogParams() => IsSystemDialog = false;
}
