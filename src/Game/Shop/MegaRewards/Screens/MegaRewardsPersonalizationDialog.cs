using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Asks once for age and gender, by which outside offers are chosen. Neither answer is needed.</summary>
public sealed class MegaRewardsPersonalizationDialog : BaseDialog<MegaRewardsPersonalizationDialogParams>
{
    private const int HighestAge = 109;

    public InputField AgeInput = null!;
    public List<MegaRewardsGenderOption> GenderOptions = [];

    private string _selectedGender = "";

    /// <summary>Ends when the dialog has closed.</summary>
    public static Task Display() => new MegaRewardsPersonalizationDialogParams().Open();

    public void OnGenderSelectedChanged(string option)
    {
        _selectedGender = option;
        GenderOptions.ForEach(item => item.UpdateWithSelectedOption(option));
    }

    /// <summary>0 for what is no age.</summary>
    public static int ParseAge(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int age) && age is >= 0 and <= HighestAge ? age : 0;

    protected override void Show()
    {
        Stats.Count(StatsAction.mr_demographics_display);
        OnGenderSelectedChanged("");
    }

    private void OnSaveClicked()
    {
        int age = ParseAge(AgeInput.Text);
        Stats.Count(StatsAction.mr_demographics_accept, (StatsProp.mr_demo_age, age), (StatsProp.mr_demo_gender, _selectedGender));
        MegaRewardsRecordPersonalizationOptionsCommand.Create(age, _selectedGender).Enqueue().WrapErrors();
        Close();
    }

    private void OnCloseClicked()
    {
        Stats.Count(StatsAction.mr_demographics_dismiss);
        MegaRewardsRecordPersonalizationOptionsCommand.CreateSkip().Enqueue().WrapErrors();
        Close();
    }
}
