namespace Studio.Game;

/// <summary>Parameters of <see cref="InventoryDebugDialog"/>.</summary>
public sealed class InventoryDebugDialogParams : DeveloperToolParams;
