namespace Studio.Game;

/// <summary>What a game scene is told when it is set up.</summary>
public class BaseSceneArguments;
