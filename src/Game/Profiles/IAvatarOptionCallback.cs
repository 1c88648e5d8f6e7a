namespace Studio.Game;

/// <summary>Handles the selection in a grid of avatars.</summary>
public interface IAvatarOptionCallback
{
    bool IsSelected(AvatarOptionCell cell);

    void OnPlayerProfileSelected(AvatarOptionCell cell);
}
