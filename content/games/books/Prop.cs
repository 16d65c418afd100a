namespace ContentPack.Games.Books;

/// <summary>
/// A thing in a picture: "tree | 330 780 | 420", "Kivo wave | 700 790 | 400 | flip".
/// </summary>
/// <param name="What">A word of the course, a friend with a gesture, a drawing of books/art or one of the package of pictures.</param>
/// <param name="At">The middle of its foot, in pixels of two open pages: 1520 wide, 800 high. Or who has it, and where: "kivo hand".</param>
/// <param name="Height">Of its drawing.</param>
/// <param name="How">Any of: flip; turn 20; air, where it throws no shadow on the ground; back, where nobody speaks of it; pale;
/// paint #58C46B; without scarf; with mud; named tap, a word at which it hops, too; from 1.6 and until 1.6, when it is seen only from
/// or up to that second of its page. The voice waits for what comes later; then no, when it comes only at that word: from the other
/// page, if the same one stands there; also no, when it is one more; bitten 1; unseen shark, of which only its fin is there.</param>
public sealed record Prop(string What, string At, double Height, string How = "");
