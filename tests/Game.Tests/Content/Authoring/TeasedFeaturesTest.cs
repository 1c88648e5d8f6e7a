/*
 * Checks that a feature which announces itself is listed in e_feature_teasers, and that a listed
 * feature has a name. Each row varies the entry in the basic list and the feature component of
 * e_fair, then compares the complete list of faults from the build.
 */
namespace Studio.Game.Tests;

public sealed class TeasedFeaturesTest
{
    /// <summary>
    /// The expected faults are a params array, so the last two rows, which give none, require a
    /// build without faults.
    /// </summary>
    [Theory]
    [InlineData("e_other", "\"feature_name\": { \"sheet\": \"Events\", \"key\": \"fair\" }", "The feature has a feature_name or feature_unlocked_prompts but isn't listed in e_feature_teasers")]
    [InlineData("e_other", "\"feature_unlocked_prompts\": [{}]", "The feature has a feature_name or feature_unlocked_prompts but isn't listed in e_feature_teasers")]
    [InlineData("e_fair", "", "The feature is listed in e_feature_teasers but has no feature_name")]
    [InlineData("e_fair", "\"feature_name\": { \"sheet\": \"Events\", \"key\": \"fair\" }")]
    [InlineData("e_other", "")]
    public async Task A_mismatch_between_announced_features_and_the_teaser_list_is_reported(string teased, string feature, params string[] expected)
    {
        using var project = new ContentProject();
        project.Write("ids.txt", $"e_resource_gems\t97070\ne_feature_teasers\t{KnownETs.FeatureTeasers}\ne_other\t999001\ne_fair\t999002\n");
        project.Write("Texts/en-US/Events.txt", "fair=Fair\n");
        // e_other has a name and is always in the aspirational list, so only e_fair can cause a
        // fault.
        project.Add("e_other", "\"components\": { \"feature\": { \"feature_name\": { \"sheet\": \"Events\", \"key\": \"fair\" } } }");
        project.Add("e_fair", $"\"components\": {{\n\"feature\": {{ {feature} }} }}");
        project.Add("e_feature_teasers", $"\"components\": {{ \"feature_teasers\": {{ \"basic_features\": [{{ \"feature_etid\": \"{teased}\" }}],\n\"aspirational_features\": [{{ \"feature_etid\": \"e_other\" }}] }} }}");
        Assert.Equal(expected.Select(fault => "e_fair.json(4): TeasedFeatures: " + fault), await project.Build());
    }
}
