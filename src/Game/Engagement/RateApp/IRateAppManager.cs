namespace Studio.Game;

/// <summary>Asks the player to rate the app.</summary>
public interface IRateAppManager;
