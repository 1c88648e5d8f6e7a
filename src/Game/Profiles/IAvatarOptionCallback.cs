namespace Studio.Game;

/// <summary>Hears which face was chosen in a grid of them.</summary>
public interface IAvatarOptionCallback
{
    bool IsSelected(AvatarOptionCell cell);

    void OnPlayerProfileSelected(AvatarOptionCell cell);
}
