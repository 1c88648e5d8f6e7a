namespace Studio.Engine;

/// <summary>Moves by itself and touches nothing else, so that it can go on while a frame takes long.</summary>
public interface IMovesAlone
{
    void Move(float seconds);
}
