namespace Studio.Game;

/// <summary>Whoever shows a grid of faces to choose from.</summary>
public interface IAvatarOptionCallback
{
    bool IsSelected(AvatarOptionCell cell);

    void OnPlayerProfileSelected(AvatarOptionCell cell);
}
