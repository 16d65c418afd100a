using App.UI.Landscape;
using Environment = App.LearningPath.Scripts.Utilities.Environment;

namespace App.LearningPath.Path.Worlds;

/// <summary>The table of worlds.</summary>
public static class WorldThemes
{
    private static readonly Dictionary<Environment, WorldTheme> Table = new()
    {
        [Environment.Japan] = new(
            sky: "#6FC6F5 #B0E4FC #FFF4EA", haze: "#FBF1F5", far: FarShape.Cone, farColour: "#8FADE8",
            hills: "#AEE0C9 #93D79A #7FCE6B", front: "#37A35B",
            plants: [PlantKind.RoundTree, PlantKind.RoundTree, PlantKind.Bush], leaves: "#FFCCDE #FFA6C6 #9A6862",
            sights: [new("japanese-castle", 150)], ornaments: [new("shinto-shrine", 208), new("carp-streamer", 150)],
            air: Air.Petals, hasBoat: true),
        [Environment.GreatBarrierReef] = new(
            sky: "#B4F6EC #4FCBE9 #2E9FDB", haze: "#86E0F0", far: FarShape.Reef, farColour: "#3BB2DE",
            hills: "#3FA9DA #5C8FE0 #F5DCA2", path: "#FFF8E0 #D9B374", front: "#1F8FA8",
            plants: [PlantKind.Branches, PlantKind.Fan, PlantKind.Kelp, PlantKind.Brain], leaves: "#FF8E7A #F2719F #A98AF0",
            landmark: "sunken-ship", sights: [new("tropical-fish", 60, 360)],
            ornaments: [new("tropical-fish", 100, 330, LooksLeft: true), new("crab", 90), new("spiral-shell", 78), new("turtle", 130, 300)],
            air: Air.Bubbles, swims: true),
        [Environment.GrandCanyon] = new(
            sky: "#5FC3F0 #BDE8F7 #FFEFD2", haze: "#FFEBD6", far: FarShape.Mesas, farColour: "#EE9A6B",
            hills: "#F3B27A #EDA066 #F0B873", path: "#FFF1D0 #C98A4E", front: "#6FA24A",
            plants: [PlantKind.Cactus, PlantKind.Rock, PlantKind.Cactus], leaves: "#8CCB5E #5FA544 #B8A79C",
            landmark: "stone-arch", sights: [new("eagle", 120, 330)], ornaments: [new("camping", 190), new("horse", 150)],
            hasBoat: true),
        [Environment.France] = new(
            sky: "#78C4F2 #C6E6FA #FFF0E6", haze: "#F3EEFA", farColour: "#A6C4EC",
            hills: "#B9DDB0 #A99BE0 #8CCF74", path: "#FFF1D0 #D9B578", front: "#4E9E58",
            plants: [PlantKind.RoundTree, PlantKind.Bush, PlantKind.Cypress], leaves: "#9BD886 #6DBB69 #9A6862",
            landmark: "iron-tower", ornaments: [new("bicycle", 170), new("hyacinth", 96)]),
        [Environment.Egypt] = new(
            sky: "#58BFEE #BCE9F4 #FFF3CF", haze: "#FFF3D6", far: FarShape.Pyramids, farColour: "#F2C36B",
            hills: "#F7D590 #F2C877 #F6D58C", path: "#FFF6DD #CF9F52", front: "#3FA070",
            plants: [PlantKind.Palm, PlantKind.Palm, PlantKind.Rock], leaves: "#7CCB5E #4FA84A #B8894F",
            landmark: "sphinx", ornaments: [new("camel", 190), new("amphora", 110)]),
        [Environment.Madagascar] = new(
            sky: "#FF9E7A #FFC98F #FFF0C4", haze: "#FFE6C0", farColour: "#F0A080",
            hills: "#E8BE7A #B9C46A #9CC55C", path: "#FFE9C4 #C48A50", front: "#3F8F4C",
            plants: [PlantKind.Baobab], leaves: "#7CBF5A #559C4C #A8705A",
            landmark: "giant-tree", sights: [new("butterfly", 70, 190)], ornaments: [new("hibiscus", 90), new("lizard", 110), new("butterfly", 80, 110)]),
        [Environment.Scotland] = new(
            sky: "#86B7E8 #C9DDF2 #F4F0F5", haze: "#EEEAF4", far: FarShape.Hills, farColour: "#9AA8D2",
            hills: "#B6CFB8 #B79CCB #86C07A", front: "#4B8F5C",
            plants: [PlantKind.Fir, PlantKind.Bush, PlantKind.Fir], leaves: "#7FBF8A #57996C #8A6A5C",
            landmark: "lake-monster", sights: [new("castle", 160)], ornaments: [new("sheep", 130), new("ram", 130)], hasBoat: true),
        [Environment.Africa] = new(
            sky: "#FFB65C #FFD98F #FFF3CF", haze: "#FFEEC9", far: FarShape.Hills, farColour: "#E5A86B",
            hills: "#EBCB84 #E0BC62 #D9C566", path: "#FFF0CC #C08B4A", front: "#7F9C3C",
            plants: [PlantKind.FlatTree, PlantKind.FlatTree, PlantKind.Bush], leaves: "#A6BF5A #7C9A44 #8F6648",
            landmark: "snow-mountain", sights: [new("giraffe", 190)], ornaments: [new("elephant", 190), new("zebra", 170)]),
        [Environment.RedwoodForest] = new(
            sky: "#8CCFE0 #CDEBDD #F4F6DF", haze: "#E6F2DC", far: FarShape.Hills, farColour: "#86B8A0",
            hills: "#A6CFA4 #79B583 #76BE6A", path: "#F8E6C6 #B98559", front: "#2F7F52",
            plants: [PlantKind.Fir], leaves: "#5FA878 #3F8460 #A65F48",
            landmark: "tunnel-tree", sights: [new("camping", 130)], ornaments: [new("deer", 160), new("mushroom", 96), new("bear", 130)],
            air: Air.Leaves, hasBoat: true),
        [Environment.MachuPicchu] = new(
            sky: "#64B9E8 #BFE4EE #F7F3DC", haze: "#EAF3E4", far: FarShape.Peaks, farColour: "#7FB79B",
            hills: "#A9D2A0 #94C878 #8CC960", path: "#F5EBD6 #B5A07C", front: "#3F924F",
            plants: [PlantKind.Rock, PlantKind.Bush, PlantKind.RoundTree], leaves: "#8ED06C #5FAE58 #A9A192",
            landmark: "mountain-town", ornaments: [new("llama", 170), new("parrot", 120)], hasBoat: true),
        [Environment.Venice] = new(
            sky: "#7CC8F0 #CDEBF7 #FFEEDD", haze: "#FBEFE6", far: FarShape.Town, farColour: "#F0A58C",
            hills: "#8FD3E0 #F2C79C #9BD08A", path: "#FFF3E0 #CF9F7A", front: "#4AA08C",
            plants: [PlantKind.Cypress, PlantKind.Bush], leaves: "#7CC08A #4F9C74 #9A7062",
            landmark: "arch-bridge", sights: [new("canoe", 130, -44)], ornaments: [new("performing-arts", 100)], hasBoat: true, hasSea: true),
        [Environment.TajMahal] = new(
            sky: "#FFB38F #FFD9B8 #FFF6E4", haze: "#FFF0E2", farColour: "#E9A9B6",
            hills: "#D9D79A #A9CF84 #8CC96C", path: "#FFF6EC #D3A48C", front: "#3F9A66",
            plants: [PlantKind.Palm, PlantKind.Cypress, PlantKind.Bush], leaves: "#86C96C #55A75C #A9795A",
            landmark: "white-palace", ornaments: [new("peacock", 150), new("elephant", 180), new("tiger", 150)]),
        [Environment.Mexico] = new(
            sky: "#4FC3E8 #B5EBEA #FFF2C4", haze: "#FFEFCB", far: FarShape.Mesas, farColour: "#F29A8A",
            hills: "#F5C97C #F0A884 #EFC26A", path: "#FFF3D2 #D28A52", front: "#4C9E5A",
            plants: [PlantKind.Cactus, PlantKind.Palm, PlantKind.Cactus], leaves: "#7CCB6E #4AA25C #B28A5C",
            landmark: "step-pyramid", ornaments: [new("maracas", 130), new("guitar", 130), new("parrot", 120)]),
        [Environment.Alaska] = new(
            sky: "#7FA9EE #BFD6FA #EEF6FF", haze: "#EEF5FF", far: FarShape.Peaks, farColour: "#8FB0E4",
            hills: "#D2E6FA #BFDAF5 #E6F2FE", path: "#FFFFFF #A9C6E8", front: "#5F93C4",
            plants: [PlantKind.Fir, PlantKind.Fir, PlantKind.Rock], leaves: "#C9E4EE #7FAFC0 #93A3B8",
            landmark: "diving-whale", sights: [new("snowman", 120)], ornaments: [new("seal", 130), new("sled", 120)],
            air: Air.Snow, hasBoat: true),
        [Environment.Amazon] = new(
            sky: "#6ACFC6 #B9EBCF #F2F8D2", haze: "#DDF3D2", farColour: "#7CC79A",
            hills: "#93D293 #5FBE7C #58B45C", path: "#F7E5BE #A97C4A", front: "#1F8449",
            plants: [PlantKind.Palm, PlantKind.RoundTree, PlantKind.Bush], leaves: "#63C266 #38964F #8C6A4C",
            landmark: "tree-house", sights: [new("parrot", 90)], ornaments: [new("monkey", 140), new("leopard", 160), new("butterfly", 76, 110)], hasBoat: true),
        [Environment.Hawaii] = new(
            sky: "#4FC0F0 #A9E7F2 #FFF3DC", haze: "#E4F8F4", far: FarShape.Island, farColour: "#54B7CF",
            hills: "#8EDDD2 #8CD28C #F7DFA4", path: "#FFF8E4 #DDB274", front: "#2F9C6A",
            plants: [PlantKind.Palm, PlantKind.Palm, PlantKind.Bush], leaves: "#74CF6C #3FA85A #B58A58",
            landmark: "fire-volcano", ornaments: [new("beach-with-umbrella", 160), new("pineapple", 110), new("hibiscus", 96)], hasSea: true),
        [Environment.Canada] = new(
            sky: "#74BDF0 #C4E3F7 #FFF0DC", haze: "#F4EEE4", far: FarShape.Peaks, farColour: "#8AA5CC",
            hills: "#E9B47A #DB8C5C #9BC56A", path: "#FFEFD2 #B98450", front: "#C2573C",
            plants: [PlantKind.RoundTree, PlantKind.Fir, PlantKind.RoundTree], leaves: "#F59A52 #DB6A3F #8C6250",
            landmark: "needle-tower", ornaments: [new("deer", 170), new("beaver", 110)], air: Air.Leaves),
        [Environment.Greece] = new(
            sky: "#3FA9EE #A9DDF8 #FDF6EC", haze: "#EAF5FB", far: FarShape.Island, farColour: "#4F9FDB",
            hills: "#7CC6EA #E6E2CC #D9D99C", path: "#FFFFFF #B9C2CF", front: "#7C9A52",
            plants: [PlantKind.Cypress, PlantKind.RoundTree, PlantKind.Rock], leaves: "#A9C27C #7C9C5C #A8A094",
            landmark: "old-temple", sights: [new("sailing-boat", 120, -26, IsOwn: true)], ornaments: [new("amphora", 110), new("goat", 140)], hasSea: true),
        [Environment.GalapagosIslands] = new(
            sky: "#54C8E6 #B4ECEC #FFF6DA", haze: "#E2F7F0", far: FarShape.Island, farColour: "#4FB0BE",
            hills: "#7ED3D6 #B8B29C #EFDDA6", path: "#FFF8E2 #B79C78", front: "#4C9474",
            plants: [PlantKind.Rock, PlantKind.Cactus, PlantKind.Bush], leaves: "#96C96C #64A05A #8C8C94",
            landmark: "island-turtle", ornaments: [new("turtle", 160), new("seal", 140), new("penguin", 130), new("lizard", 110)], hasSea: true),
        [Environment.London] = new(
            sky: "#8FB6DE #CBDDEE #F6EFE8", haze: "#EDEBEF", far: FarShape.Town, farColour: "#A79CC4",
            hills: "#B9C9C4 #93C48C #83C26E", path: "#F2EEE8 #A8A2A8", front: "#3F8C5A",
            plants: [PlantKind.RoundTree, PlantKind.Bush], leaves: "#8CCB7A #5CA360 #7C665C",
            landmark: "clock-tower", ornaments: [new("red-bus", 190, IsOwn: true), new("postbox", 130)]),
        [Environment.Spain] = new(
            sky: "#54B7EE #BCE4F4 #FFEFC6", haze: "#FFF0D4", farColour: "#E5AE7C",
            hills: "#EBD08C #D9B960 #C9C764", path: "#FFF3D6 #C9905A", front: "#7E963C",
            plants: [PlantKind.RoundTree, PlantKind.Cypress, PlantKind.Bush], leaves: "#B4C66A #86A04C #93705C",
            landmark: "windmill", ornaments: [new("guitar", 130), new("ox", 170), new("tangerine", 90)], hasBoat: true),
        [Environment.Vietnam] = new(
            sky: "#6CCBE0 #C2EEE6 #FFF6DC", haze: "#E9F6E6", far: FarShape.Peaks, farColour: "#82C2A6",
            hills: "#8FD6DE #A9D76A #7CCB5C", path: "#FFF3D4 #C49A5C", front: "#2F9450",
            plants: [PlantKind.Palm, PlantKind.Bush, PlantKind.Palm], leaves: "#84D062 #4CA850 #A9855C",
            landmark: "bay-boat", sights: [new("canoe", 130, -44)], ornaments: [new("water-buffalo", 170), new("red-paper-lantern", 100)], hasBoat: true, hasSea: true),
        [Environment.Argentina] = new(
            sky: "#62B5EE #C4E4F9 #FFF7E0", haze: "#F3F5EA", far: FarShape.Peaks, farColour: "#93A9D6",
            hills: "#C8DB9A #D3CF78 #B4CF66", path: "#FFF1D0 #BE9458", front: "#6C983F",
            plants: [PlantKind.Bush, PlantKind.RoundTree, PlantKind.Rock], leaves: "#AFCF6A #7DA64C #A39A8E",
            landmark: "high-waterfall", sights: [new("llama", 120)], ornaments: [new("horse", 160), new("mate", 100), new("soccer-ball", 80)]),
        [Environment.Sydney] = new(
            sky: "#48B4F0 #AEE2F8 #FFF1DC", haze: "#E6F4F8", far: FarShape.Town, farColour: "#6FB2DA",
            hills: "#7CCBE6 #A4D08A #E9D08A", path: "#FFF6DF #CF9E62", front: "#4F9C6C",
            plants: [PlantKind.RoundTree, PlantKind.Palm, PlantKind.Bush], leaves: "#A3C98A #6FA26C #B7A08C",
            landmark: "sail-house", sights: [new("sailing-boat", 130, -26, IsOwn: true)], ornaments: [new("kangaroo", 170), new("parrot", 120)], hasBoat: true, hasSea: true),
        [Environment.Ireland] = new(
            sky: "#82C3E6 #CBE9EC #F7F6E2", haze: "#E8F4E4", far: FarShape.Hills, farColour: "#8FC7AC",
            hills: "#A2DCA4 #6FCB84 #5FC26A", front: "#1F8F54",
            plants: [PlantKind.Bush, PlantKind.RoundTree, PlantKind.Rock], leaves: "#76CF78 #43A45C #A0A39C",
            landmark: "golden-rainbow", ornaments: [new("sheep", 140), new("shamrock", 90), new("castle", 190)], hasBoat: true),
        [Environment.LosAngeles] = new(
            sky: "#FF9CA8 #FFC7A0 #FFF0C2", haze: "#FFE4CE", far: FarShape.Town, farColour: "#C78FC0",
            hills: "#E9B08C #D9A66C #A9C46A", path: "#FFF0E0 #C48C72", front: "#3F9470",
            plants: [PlantKind.Palm, PlantKind.Palm, PlantKind.Bush], leaves: "#76BF6A #46945A #A87C5C",
            landmark: "pier-wheel", ornaments: [new("automobile", 150), new("clapper-board", 120), new("skateboard", 110)]),
        [Environment.CostaRica] = new(
            sky: "#5CCBD8 #B4F0D8 #FBFBD6", haze: "#E0F7DC", far: FarShape.Cone, farColour: "#7AC4AE",
            hills: "#9ADFA0 #6CCB72 #66C05C", path: "#FBEBC6 #B4824E", front: "#168A5C",
            plants: [PlantKind.RoundTree, PlantKind.Palm, PlantKind.Bush], leaves: "#74D26E #3CA45A #94705A",
            landmark: "rope-bridge", sights: [new("butterfly", 70, 200)], ornaments: [new("monkey", 140), new("parrot", 120), new("lizard", 110)]),
        [Environment.Namibia] = new(
            sky: "#5CB8EE #C9E6EE #FFE9C4", haze: "#FFE7CC", far: FarShape.Hills, farColour: "#F08A5C",
            hills: "#F5A66C #EE9454 #F2B06C", path: "#FFEBCF #C2743E", front: "#93983F",
            plants: [PlantKind.FlatTree, PlantKind.Rock, PlantKind.Bush], leaves: "#A9B85A #7F9344 #9C6C50",
            landmark: "red-dune", sights: [new("giraffe", 180)], ornaments: [new("zebra", 170), new("rhinoceros", 180), new("lion", 150)]),
        [Environment.SriLanka] = new(
            sky: "#FFC078 #FFE0A8 #F8F7D6", haze: "#F6F1D2", far: FarShape.Mesas, farColour: "#D79F84",
            hills: "#B9D78C #8CCB6C #6FBF5C", path: "#FFF1D0 #BF8650", front: "#2A8B52",
            plants: [PlantKind.Palm, PlantKind.Bush, PlantKind.RoundTree], leaves: "#86CC5E #4AA14C #A37A54",
            landmark: "rock-lion", sights: [new("elephant", 150)], ornaments: [new("peacock", 150), new("teapot", 110)]),
        [Environment.Switzerland] = new(
            sky: "#5FB4F2 #BFE2FB #F4FAFF", haze: "#EDF6FC", far: FarShape.Peaks, farColour: "#7F9CD2",
            hills: "#B4DEC4 #93D58C #82D068", front: "#2F9A5C",
            plants: [PlantKind.Fir, PlantKind.Fir, PlantKind.Bush], leaves: "#64B584 #418F68 #8C6A58",
            landmark: "sharp-mountain", sights: [new("house-with-garden", 150)], ornaments: [new("cow", 170), new("goat", 140), new("bell", 96)]),
    };

    public static WorldTheme Of(Environment environment) => Table[environment];
}
