using Studio.Engine;

namespace Studio.Game;

/// <summary>Hands on that the device's mute switch was moved. A desktop has none, so nothing comes by itself.</summary>
public sealed class MuteSwitchDetectorPellomarWrapper : Component
{
    public event Action<bool>? OnDeviceMuteStateChanged;

    /// <summary>Always false: the state is only known from its changes.</summary>
    public bool IsMuted => false;

    public void OnMuteSwitchChanged(bool isMuted) => OnDeviceMuteStateChanged?.Invoke(isMuted);
}
