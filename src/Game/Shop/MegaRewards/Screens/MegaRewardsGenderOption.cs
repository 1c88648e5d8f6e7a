using Studio.Engine;

namespace Studio.Game;

/// <summary>One of the answers to the question for the gender.</summary>
public sealed class MegaRewardsGenderOption : Component
{
    /// <summary>What the offers' service is told.</summary>
    public string OptionName = "";
    public List<SceneObject> SelectedState = [];

    public void UpdateWithSelectedOption(string selected) => SelectedState.SafeSetActive(selected == OptionName);

    private void OnClick() => GetComponentInParent<MegaRewardsPersonalizationDialog>()?.OnGenderSelectedChanged(OptionName);
}
