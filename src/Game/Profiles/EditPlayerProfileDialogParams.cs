namespace Studio.Game;

/// <summary>Asks the player for a name and a face.</summary>
public sealed class EditPlayerProfileDialogParams : BaseDialogParams<bool>;
