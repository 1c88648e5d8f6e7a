using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Asks once for the player's age and gender, which are used to select partner offers. Both are optional.</summary>
public sealed class MegaRewardsPersonalizationDialog : BaseDialog<MegaRewardsPersonalizationDialogParams>
{
    private const int HighestAge = 109;

    public InputField AgeInput = null!;
    public List<MegaRewardsGenderOption> GenderOptions = [];

    private string _selectedGender = "";

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task Display() => new MegaRewardsPersonalizationDialogParams().Open();

    public void OnGenderSelectedChanged(string option)
    {
        _selectedGender = option;
        GenderOptions.ForEach(item => item.UpdateWithSelectedOption(option));
    }

    /// <summary>Returns the age, or 0 if the text is invalid.</summary>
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
