namespace Studio.Game;

/// <summary>Asks for the reminder of the piggy bank.</summary>
public sealed class PiggyBankPurchaseDialogParams : BaseDialogParams<bool>;
