namespace Studio.Game;

/// <summary>Parameters of <see cref="EditScreenNameDialog"/>.</summary>
public sealed class EditScreenNameDialogParams : BaseDialogParams<bool>;
