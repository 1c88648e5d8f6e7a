namespace Studio.Game;

/// <summary>Asks for a promotion code. The answer is what it gave; null without one.</summary>
public sealed class PromotionCodeEntryDialogParams : BaseDialogParams<PromotionOffer?>;
