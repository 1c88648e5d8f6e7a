using Studio.Engine;

namespace Studio.Game;

/// <summary>Marks something as new until the player has seen it.</summary>
public sealed class NewBadgeWidget : Component
{
    public SceneObject? newBadgeObject;

    /// <summary>The player's flag that is set once the player has seen the feature.</summary>
    public string flag = "";

    public void Setup() => newBadgeObject.SafeSetActive(!GameState.Player.CheckFlag(flag, false, 0));

    public void SetSeen() => SetFlag(1).WrapErrors();

    public void ClearFlag() => SetFlag(0).WrapErrors();

    protected override void Start() => Setup();

    private async Task SetFlag(int value)
    {
        await SetFlagCommand.Create(flag, value).Enqueue();
        if (this.Exists())
        {
            Setup();
        }
    }
}
