/*
 * Checks when a device is too weak for an experiment. The configuration maps an experiment to the
 * name of a device tier, and the tier to minimum requirements that are compared with the current
 * device. Load builds such a configuration with one tier, strong, which guards dice_3d.
 */
namespace Studio.Game.Tests;

public sealed class ExperimentDeviceRestrictionsTest : IDisposable
{
    private readonly GameApp _app = new() { Device = new FakeDevice() };

    public void Dispose() => _app.Dispose();

    /// <summary>
    /// The rows sit on the limits: Android 12 and 4096 are met exactly, while 12.1, 12.0.1 and 4097
    /// are too much. A version that can't be read, a minimum of zero or less, the iOS version and
    /// the graphics memory do not disable the experiment.
    /// </summary>
    [Theory]
    [InlineData("""{"AndroidMinOSVersion": "12"}""", false)]
    [InlineData("""{"AndroidMinOSVersion": "12.1"}""", true)]
    [InlineData("""{"AndroidMinOSVersion": "12.0.1"}""", true)]
    [InlineData("""{"AndroidMinOSVersion": "abc", "iOSMinOSVersion": "99"}""", false)]
    [InlineData("""{"MinSystemMemorySize": 4096}""", false)]
    [InlineData("""{"MinSystemMemorySize": 4097}""", true)]
    [InlineData("""{"MinSystemMemorySize": 0, "MinProcessorCount": -1}""", false)]
    [InlineData("""{"MinGraphicsMemorySize": 99999}""", false)]
    public void An_experiment_is_disabled_on_devices_below_its_minimum_requirements(string tier, bool expected) =>
        Assert.Equal(expected, Load(tier).IsExperimentDisabledByDeviceRestriction("dice_3d"));

    [Fact]
    public void A_disabled_experiment_is_reported_to_analytics_once()
    {
        List<object?> counted = [];
        ServiceLocator.Analytics.Counted += (_, properties) => counted.Add(properties[StatsProp.tier_name]);
        var restrictions = Load("""{"MinProcessorCount": 64}""");
        Assert.True(restrictions.IsExperimentDisabledByDeviceRestriction("dice_3d"));
        Assert.True(restrictions.IsExperimentDisabledByDeviceRestriction("dice_3d"));
        Assert.False(restrictions.IsExperimentDisabledByDeviceRestriction("mini"));
        // Two queries for the disabled experiment give one report, and the unrestricted one gives
        // none.
        Assert.Equal(["strong"], counted);
    }

    [Fact]
    public void Invalid_entries_in_the_device_restrictions_are_ignored()
    {
        // Created before the configurations are loaded, so that it sees their errors.
        var lines = new LogLines();
        var restrictions = new ExperimentDeviceRestrictions();
        restrictions.LoadInstrumentationConfiguration("no JSON");
        restrictions.LoadInstrumentationConfiguration("""{"Experiments": {}}""");
        restrictions.LoadInstrumentationConfiguration("""
            {"Experiments": {"ExperimentRestrictions": {
                "DeviceTiers": {"bad": 5, "strong": {"MinProcessorCount": 64}},
                "ExperimentDisabledConfigs": {"a": 1, "b": {}, "c": {"device_tier": "bad"}, "d": {"device_tier": "strong"}}}}}
            """);
        Assert.Equal(5, lines.Errors.Count());
        // The valid entry still works although its neighbours in the same document are invalid.
        Assert.True(restrictions.IsExperimentDisabledByDeviceRestriction("d"));
    }

    private static ExperimentDeviceRestrictions Load(string tier)
    {
        var restrictions = new ExperimentDeviceRestrictions();
        // The experiment stands before the tier it names here, while the test above lists the
        // tiers first, so loading must not depend on their order.
        restrictions.LoadInstrumentationConfiguration(
            """{"Experiments": {"ExperimentRestrictions": {"ExperimentDisabledConfigs": {"dice_3d": {"device_tier": "strong"}}, "DeviceTiers": {"strong": TIER}}}}"""
                .Replace("TIER", tier));
        return restrictions;
    }
}
