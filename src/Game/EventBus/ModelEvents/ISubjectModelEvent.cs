namespace Studio.Game;

/// <summary>A change that can also be listened to for one subject, such as a single resource.</summary>
public interface ISubjectModelEvent : IModelEvent;
