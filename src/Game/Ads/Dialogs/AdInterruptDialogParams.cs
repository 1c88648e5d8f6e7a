namespace Studio.Game;

/// <summary>Announces an advert. The answer is true when the player does without it by subscribing.</summary>
public sealed class AdInterruptDialogParams : BaseDialogParams<bool>;
