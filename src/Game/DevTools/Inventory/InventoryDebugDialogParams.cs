namespace Studio.Game;

/// <summary>Asks for the developers' list of resources.</summary>
public sealed class InventoryDebugDialogParams : DeveloperToolParams;
