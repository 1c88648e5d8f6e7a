namespace Studio.Game;

/// <summary>Marks commands that a server-run simulation leaves to its server.</summary>
public interface ICommandServerOnly;
