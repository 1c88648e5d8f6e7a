namespace Studio.Game;

/// <summary>Parameters of <see cref="EditPlayerProfileDialog"/>.</summary>
public sealed class EditPlayerProfileDialogParams : BaseDialogParams<bool>;
