using Studio.Engine;

namespace Studio.Game;

/// <summary>One of the options for the player's gender.</summary>
public sealed class MegaRewardsGenderOption : Component
{
    /// <summary>The value sent to the service.</summary>
    public string OptionName = "";
    public List<SceneObject> SelectedState = [];

    public void UpdateWithSelectedOption(string selected) => SelectedState.SafeSetActive(selected == OptionName);

    private void OnClick() => GetComponentInParent<MegaRewardsPersonalizationDialog>()?.OnGenderSelectedChanged(OptionName);
}
