namespace Studio.Game;

/// <summary>Arguments for setting up a game scene.</summary>
public class BaseSceneArguments;
