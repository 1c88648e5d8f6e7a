using Studio.Engine;

namespace Studio.Game;

/// <summary>Forwards changes of the device's mute switch. Desktops have none, so the event is never raised there.</summary>
public sealed class MuteSwitchDetectorPellomarWrapper : Component
{
    public event Action<bool>? OnDeviceMuteStateChanged;

    /// <summary>Always false, because only changes are reported.</summary>
    public bool IsMuted => false;

    public void OnMuteSwitchChanged(bool isMuted) => OnDeviceMuteStateChanged?.Invoke(isMuted);
}
