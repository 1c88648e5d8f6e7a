namespace Studio.Game;

/// <summary>Marks commands after which the player record is saved immediately, on the device and in the cloud.</summary>
public interface ICommandUrgent;
