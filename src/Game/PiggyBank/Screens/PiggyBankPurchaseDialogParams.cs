namespace Studio.Game;

/// <summary>Parameters of <see cref="PiggyBankPurchaseDialog"/>.</summary>
public sealed class PiggyBankPurchaseDialogParams : BaseDialogParams<bool>;
