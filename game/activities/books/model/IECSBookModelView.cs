using App.Activities.Books.Model;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>
/// The parts of the book on the table. What is called left belongs to the front cover, inside and outside, or to the left
/// page; what is called right to the back cover or the right page.
/// </summary>
public interface IECSBookModelView
{
    Node BookModel { get; set; }

    Node CoverModel_initial { get; set; }

    BookMesh CoverModel_initial_Renderer { get; set; }

    Node CoverModel_open { get; set; }

    BookMesh CoverModel_open_Renderer { get; set; }

    Node CoverModel_default { get; set; }

    BookMesh CoverModel_default_Renderer { get; set; }

    Node CoverModel_close { get; set; }

    BookMesh CoverModel_close_Renderer { get; set; }

    Node CoverModel_closed { get; set; }

    BookMesh CoverModel_closed_Renderer { get; set; }

    Node PageStaticLeftModel { get; set; }

    BookMesh PageStaticLeftModelRenderer { get; set; }

    BookMesh AnimationPageModelRenderer { get; set; }

    BookMesh PageStaticRightModelRenderer { get; set; }

    Node PageStaticRightModel { get; set; }

    Node PageStaticLeftContainer { get; set; }

    Node PageStaticLeftShadow { get; set; }

    Node PageStaticRightContainer { get; set; }

    Node PageStaticRightShadow { get; set; }

    Node PageAnimatedLeftContainer { get; set; }

    Node PageAnimatedLeftShadow { get; set; }

    Node PageAnimatedRightContainer { get; set; }

    Node PageAnimatedRightShadow { get; set; }

    Node PageAnimatedModel { get; set; }

    Node PageShadowModel { get; set; }

    Node CoverLeftInsidePageContainer { get; set; }

    Node CoverLeftPageContainer { get; set; }

    Node CoverRightPageContainer { get; set; }

    Node CoverRightInsidePageContainer { get; set; }

    PageSide LeftCoverRenderTextureCamera { get; set; }

    PageSide InsideCoverLeftRenderTextureCamera { get; set; }

    PageSide LeftPageStaticRenderTextureCamera { get; set; }

    PageSide LeftPageAnimatedRenderTextureCamera { get; set; }

    PageSide RightPageStaticRenderTextureCamera { get; set; }

    PageSide RightPageAnimatedRenderTextureCamera { get; set; }

    PageSide InsideCoverRightRenderTextureCamera { get; set; }

    PageSide RightCoverRenderTextureCamera { get; set; }

    BookCamera BookMainCamera { get; set; }

    BookExtent BookScaleReference { get; set; }
}
