namespace Studio.Engine;

/// <summary>Moves by itself and touches nothing else, so that it can go on while a frame takes long. Its update moves it by <see cref="EngineApp.StepAlone"/>.</summary>
public interface IMovesAlone
{
    void Move(float seconds);
}
