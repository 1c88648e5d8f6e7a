namespace Studio.Game;

/// <summary>Marks commands that only run on the server if the simulation is managed by one.</summary>
public interface ICommandServerOnly;
