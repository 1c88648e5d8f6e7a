namespace Studio.Engine;

/// <summary>
/// An animation that touches nothing else, so that it can continue while a frame takes long. Its update advances by
/// <see cref="EngineApp.StepAlone"/>.
/// </summary>
public interface IMovesAlone
{
    void Move(float seconds);
}
