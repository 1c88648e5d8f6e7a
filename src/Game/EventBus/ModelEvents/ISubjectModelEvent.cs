namespace Studio.Game;

/// <summary>An event that can also be subscribed to for one subject only, such as a single resource.</summary>
public interface ISubjectModelEvent : IModelEvent;
