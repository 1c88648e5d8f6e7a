namespace Studio.Game;

/// <summary>Marks commands after which the player's record is saved at once, on the device and in the cloud.</summary>
public interface ICommandUrgent;
